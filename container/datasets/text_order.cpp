#include "container/datasets/text_order.h"

#include <QDate>
#include <algorithm>
#include <array>

#include "base/ascii.h"

namespace orv {
namespace {

constexpr size_t kMostDigits = 18;

bool IsOneOf(std::string_view characters, char character) {
  return characters.find(character) != std::string_view::npos;
}

std::string_view Trimmed(std::string_view text) {
  while (text.starts_with(' ')) text.remove_prefix(1);
  while (text.ends_with(' ')) text.remove_suffix(1);
  return text;
}

// Returns the number at the start of the text and removes its digits. Returns -1 when there are no
// digits, or too many.
int64_t TakeDigits(std::string_view& text, size_t most = kMostDigits) {
  int64_t value = 0;
  size_t count = 0;
  for (; count < text.size() && base::IsDigit(text[count]); ++count) {
    if (count == most) return -1;
    value = value * 10 + (text[count] - '0');
  }
  text.remove_prefix(count);
  return count > 0 ? value : -1;
}

// The parts of a number's text, which may have separators between the thousands.
struct TNumberText {
  std::string_view Whole;
  std::string_view Fraction;
  char GroupSign = 0;
  char DecimalSign = 0;  // 0 when the text leaves this open
};

// Returns whether `sign` separates groups of three digits, as in 1.234.567.
bool HasGroups(std::string_view text, char sign) {
  size_t end = text.find(sign);
  if (end == 0 || end > 3 || text.front() == '0') return false;
  while (end != std::string_view::npos) {
    text.remove_prefix(end + 1);
    end = text.find(sign);
    if (std::min(end, text.size()) != 3) return false;
  }
  return true;
}

// Splits the text of a number, without plus or minus, into its parts.
std::optional<TNumberText> SplitNumber(std::string_view text, bool hasDecimalComma) {
  constexpr std::string_view kSigns = ".,";
  const size_t last = text.find_last_of(kSigns);
  if (last == std::string_view::npos) return TNumberText{text};
  const char sign = text[last];
  const char first = text[text.find_first_of(kSigns)];
  const std::string_view before = text.substr(0, last);
  const std::string_view after = text.substr(last + 1);
  const char otherSign = sign == ',' ? '.' : ',';

  if (first != sign) {
    if (!HasGroups(before, first)) return std::nullopt;
    return TNumberText{before, after, first, sign};
  }
  const bool isGrouped = HasGroups(text, sign);
  if (before.find_first_of(kSigns) != std::string_view::npos) {
    if (!isGrouped) return std::nullopt;
    return TNumberText{text, {}, sign, otherSign};
  }
  if (!isGrouped) return TNumberText{before, after, 0, sign};
  if (hasDecimalComma == (sign == ',')) return TNumberText{before, after};
  return TNumberText{text, {}, sign};
}

std::optional<int64_t> WholeOf(const TNumberText& number) {
  int64_t value = 0;
  size_t digits = 0;
  for (const char character : number.Whole) {
    if (character == number.GroupSign) continue;
    if (!base::IsDigit(character) || ++digits > kMostDigits) return std::nullopt;
    value = value * 10 + (character - '0');
  }
  return value;
}

std::optional<int64_t> FractionOf(std::string_view digits) {
  const size_t count = digits.size();
  if (count == 0) return 0;
  int64_t value = TakeDigits(digits);
  if (value < 0 || !digits.empty()) return std::nullopt;
  for (size_t i = count; i < kMostDigits; ++i) value *= 10;
  return value;
}

bool TakeMinus(std::string_view& text) {
  const bool isNegative = text.starts_with('-');
  if (isNegative || text.starts_with('+')) text.remove_prefix(1);
  return isNegative;
}

std::optional<TTextValue> NumberIn(std::string_view text, bool hasDecimalComma) {
  const bool isNegative = TakeMinus(text);
  if (text.empty() || !base::IsDigit(text.back())) return std::nullopt;
  const auto parts = SplitNumber(text, hasDecimalComma);
  const auto whole = parts ? WholeOf(*parts) : std::nullopt;
  const auto fraction = whole ? FractionOf(parts->Fraction) : std::nullopt;
  if (!fraction) return std::nullopt;
  return isNegative ? TTextValue{.Whole = -*whole, .Fraction = -*fraction}
                    : TTextValue{.Whole = *whole, .Fraction = *fraction};
}

// The numbers of a date in their written order.
struct TDateText {
  std::array<int64_t, 3> Parts{};
  char Sign = 0;
  bool HasYearFirst = false;
  int64_t Seconds = 0;

  // Returns 1 when the month comes first, -1 when the day does, and 0 when the text leaves this
  // open.
  int MonthFirst() const {
    if (HasYearFirst || Sign == '.' || Parts[0] > 12) return -1;
    return Parts[1] > 12 ? 1 : 0;
  }
};

// Returns the seconds in a time such as " 17:05" or "T17:05:09".
std::optional<int64_t> SecondsIn(std::string_view text) {
  if (text.empty()) return 0;
  text.remove_prefix(1);
  int64_t seconds = 0;
  for (const int64_t unit : {3600, 60, 1}) {
    const int64_t value = TakeDigits(text, 2);
    if (value < 0) return std::nullopt;
    seconds += value * unit;
    if (text.empty() && unit < 3600) return seconds;
    if (!text.starts_with(':')) return std::nullopt;
    text.remove_prefix(1);
  }
  return std::nullopt;
}

std::optional<TDateText> SplitDate(std::string_view text) {
  constexpr size_t kYearDigits = 4;
  TDateText date;
  const size_t size = text.size();
  for (int64_t& part : date.Parts) {
    part = TakeDigits(text, kYearDigits);
    if (part < 0) return std::nullopt;
    if (&part == &date.Parts.back()) break;
    if (&part == &date.Parts.front()) {
      date.HasYearFirst = size - text.size() == kYearDigits;
      if (text.empty()) return std::nullopt;
      date.Sign = text.front();
    }
    if (!text.starts_with(date.Sign) || !IsOneOf("./-", date.Sign)) return std::nullopt;
    text.remove_prefix(1);
  }
  if (!text.empty() && text.front() != ' ' && text.front() != 'T') return std::nullopt;
  const auto seconds = SecondsIn(text);
  if (!seconds) return std::nullopt;
  date.Seconds = *seconds;
  return date;
}

// Returns the full year. Two digits stand for the nearest year that ends with them.
int64_t YearOf(int64_t year) {
  static const int64_t thisYear = QDate::currentDate().year();
  return year > 99 ? year : year + (thisYear + 50 - year) / 100 * 100;
}

std::optional<TTextValue> DateIn(std::string_view text, bool hasMonthFirst) {
  const auto date = SplitDate(text);
  if (!date) return std::nullopt;
  auto [day, month, year] = date->Parts;
  if (date->HasYearFirst) std::swap(day, year);
  const int monthFirst = date->MonthFirst();
  if (monthFirst > 0 || (monthFirst == 0 && hasMonthFirst)) std::swap(day, month);
  if (day < 1 || day > 31 || month < 1 || month > 12) return std::nullopt;
  return TTextValue{TTextValue::TKind::Date, YearOf(year) * 10000 + month * 100 + day,
                    date->Seconds};
}

int CompareTexts(std::string_view a, std::string_view b) {
  const auto order = std::lexicographical_compare_three_way(
      a.begin(), a.end(), b.begin(), b.end(), [](char x, char y) {
        return static_cast<unsigned char>(base::ToLower(x)) <=>
               static_cast<unsigned char>(base::ToLower(y));
      });
  return order < 0 ? -1 : order > 0;
}

}  // namespace

std::optional<TTextValue> ValueInText(std::string_view text, const TTextNotation& notation) {
  text = Trimmed(text);
  // Most texts that are neither a number nor a date are already rejected here.
  if (text.empty() || (!base::IsDigit(text.front()) && !IsOneOf("+-.,", text.front())))
    return std::nullopt;
  const auto number = NumberIn(text, notation.HasDecimalComma);
  return number ? number : DateIn(text, notation.HasMonthFirst);
}

int TTextOrder::Compare(std::string_view a, std::string_view b) const {
  const auto left = ValueInText(a, Notation);
  const auto right = ValueInText(b, Notation);
  if (left == right) return CompareTexts(a, b);
  return left < right ? -1 : 1;
}

std::partial_ordering TTextOrder::Relation(const QString& a, const QString& b,
                                           Qt::CaseSensitivity textCase) const {
  const std::string left = a.toStdString();
  const std::string right = b.toStdString();
  const auto leftValue = ValueInText(left, Notation);
  const auto rightValue = ValueInText(right, Notation);
  if (!leftValue && !rightValue) return a.compare(b, textCase) <=> 0;
  if (!leftValue || !rightValue || leftValue->Kind != rightValue->Kind)
    return std::partial_ordering::unordered;
  return *leftValue <=> *rightValue;
}

std::span<const TTextOrder> TextOrders() {
  static constexpr TTextOrder kOrders[] = {{{false, false}, false}, {{true, false}, false},
                                           {{false, true}, false},  {{true, true}, false},
                                           {{false, false}, true},  {{true, false}, true},
                                           {{false, true}, true},   {{true, true}, true}};
  return kOrders;
}

void TTextOrderFinder::Add(std::string_view text) {
  const auto value = ValueInText(text, {});
  if (!value) return;
  FHasValues = true;
  std::string_view trimmed = Trimmed(text);
  if (value->Kind == TTextValue::TKind::Date) {
    FMonthsFirst += SplitDate(trimmed)->MonthFirst();
  } else {
    TakeMinus(trimmed);
    const TNumberText number = *SplitNumber(trimmed, false);
    FDecimalCommas += (number.DecimalSign == ',') - (number.DecimalSign == '.');
    FHasDecimals = FHasDecimals || !number.Fraction.empty();
  }
}

void TTextOrderFinder::Add(const TTextOrderFinder& column) {
  FHasValues = FHasValues || column.FHasValues;
  FDecimalCommas += column.FDecimalCommas;
  FMonthsFirst += column.FMonthsFirst;
}

const TTextOrder& TTextOrderFinder::Order(const TTextNotation& usual) const {
  const bool comma = FDecimalCommas == 0 ? usual.HasDecimalComma : FDecimalCommas > 0;
  const bool monthFirst = FMonthsFirst == 0 ? usual.HasMonthFirst : FMonthsFirst > 0;
  return TextOrders()[comma + 2 * monthFirst + 4 * FHasDecimals];
}

}  // namespace orv
