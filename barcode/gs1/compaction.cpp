#include "barcode/gs1/compaction.h"

#include <algorithm>

#include "barcode/frame/alphabet.h"
#include "barcode/frame/data_text.h"
#include "barcode/gs1/element_strings.h"
#include "base/ascii.h"

namespace barq {
namespace {

bool IsNumeric(char c) {
  return base::IsDigit(c) || c == kSeparator;
}
bool IsAlphanumeric(char c) {
  static constexpr Alphabet kSigns(u"*,-./^");
  return IsNumeric(c) || base::IsUpper(c) || kSigns.Has(c);
}
bool IsIso646(char c) {
  static constexpr Alphabet kSigns(u" !\"%&'()+:;<=>?_");
  return IsAlphanumeric(c) || base::IsLower(c) || kSigns.Has(c);
}

}  // namespace

CompactText::CompactText(std::u16string_view written) {
  std::u16string data(written.substr(0, written.find(kEndOfData)));
  std::replace(data.begin(), data.end(), u'#', kFnc1);
  // Text in front of the first parenthesis is an error that the parser will report.
  const size_t start = data.find_first_not_of(u" \uF100");
  if (start < data.size() && data[start] == u'(') {
    // When the end mark was written, the last field may be shorter than its fixed length.
    if (data.size() < written.size()) data += kEndOfData;
    ElementStrings elements = ParseElementStrings(data);
    data = std::move(elements.Data);
    Valid = elements.Valid;
  }
  Text.reserve(data.size());
  for (const char16_t unit : data)
    Text += unit == kFnc1 ? kSeparator : unit < 0x80 ? static_cast<char>(unit) : '\0';
}

bool check2DData(std::string_view text) {
  return std::all_of(text.begin(), text.end(), IsIso646);
}

bool Compactor::Run(std::string_view text, Mode mode) {
  FText = text;
  FAt = 0;
  while (mode != Mode::End) {
    switch (mode) {
      case Mode::Numeric:
        mode = procNUM();
        break;
      case Mode::Alphanumeric:
        mode = procALNU();
        break;
      case Mode::Iso646:
        mode = procISO();
        break;
      default:
        mode = procALPH();
    }
  }
  const size_t capacity = FCapacity(FBits.Size());
  // The padding is a latch to the current mode, cut off at the end of the symbol.
  for (size_t bit = 0; FBits.Size() < capacity; ++bit) FBits.Put(bit % 5 == 2, 1);
  return capacity > 0;
}

size_t Compactor::Free() const {
  return std::max(FCapacity(FBits.Size()), FBits.Size()) - FBits.Size();
}

Compactor::Mode Compactor::Latch(uint32_t bits, int count, Mode mode) {
  FBits.Put(bits, count);
  return mode;
}

// Numeric mode: two digits or separators in 7 bits.
Compactor::Mode Compactor::procNUM() {
  const auto value = [](char c) { return c == kSeparator ? 10 : c - '0'; };
  const char first = At(0);
  const char second = At(1);
  if (first == '\0') {
    FBits.Put(0, static_cast<int>(std::min<size_t>(4, Free())));
    return Mode::End;
  }
  if (base::IsDigit(first) && second == '\0') {
    ++FAt;
    if (const size_t free = Free(); free >= 4 && free <= 6) {
      FBits.Put(value(first) + 1, 4);
      FBits.Put(0, static_cast<int>(free - 4));
      return Mode::End;
    }
    FBits.Put(11 * value(first) + value(kSeparator) + 8, 7);
    return Mode::Numeric;
  }
  if (IsNumeric(first) && IsNumeric(second) && (first != second || first != kSeparator)) {
    FBits.Put(11 * value(first) + value(second) + 8, 7);
    FAt += 2;
    return Mode::Numeric;
  }
  return Latch(0b0000, 4, Mode::Alphanumeric);
}

Compactor::Mode Compactor::procALNU() {
  const char c = At(0);
  if (c == '\0') return Mode::End;
  if (!IsAlphanumeric(c)) return Latch(0b00100, 5, Mode::Iso646);
  if (base::IsDigit(c) && At(1) != kSeparator) {
    size_t run = 1;
    while (run < 6 && IsNumeric(At(run))) ++run;
    if (run == 6 || (run >= 4 && At(run) == '\0')) return Latch(0b000, 3, Mode::Numeric);
  }
  ++FAt;
  if (c == kSeparator) return Latch(0b01111, 5, Mode::Numeric);
  if (c == '^') return Latch(0b111111, 6, Mode::Numeric);
  if (base::IsDigit(c))
    FBits.Put(c - '0' + 5, 5);
  else if (base::IsUpper(c))
    FBits.Put(c - 'A' + 32, 6);
  else
    FBits.Put(58 + static_cast<uint32_t>(std::string_view("*,-./").find(c)), 6);
  return Mode::Alphanumeric;
}

Compactor::Mode Compactor::procISO() {
  const char c = At(0);
  if (c == '\0') return Mode::End;
  if (IsAlphanumeric(c) && c != kSeparator) {
    size_t numeric = 0;
    while (numeric < 10 && IsNumeric(At(numeric))) ++numeric;
    size_t alphanumeric = numeric;
    while (alphanumeric < 10 && IsAlphanumeric(At(alphanumeric))) ++alphanumeric;
    const bool toTheEnd = At(alphanumeric) == '\0';
    if (alphanumeric == 10 || toTheEnd) {
      if (numeric >= 4) return Latch(0b000, 3, Mode::Numeric);
      if (alphanumeric >= 5) return Latch(0b00100, 5, Mode::Alphanumeric);
    }
  }
  ++FAt;
  if (c == kSeparator) return Latch(0b01111, 5, Mode::Numeric);
  if (c == '^') return Latch(253, 8, Mode::Numeric);
  if (base::IsDigit(c))
    FBits.Put(c - '0' + 5, 5);
  else if (base::IsUpper(c))
    FBits.Put(c - 1, 7);
  else if (base::IsLower(c))
    FBits.Put(c - 7, 7);
  else if (c == ' ')
    FBits.Put(252, 8);
  else if (c == '_')
    FBits.Put(251, 8);
  else
    FBits.Put(c + (c <= '"' ? 199 : c <= '/' ? 197 : 187), 8);
  return Mode::Iso646;
}

Compactor::Mode Compactor::procALPH() {
  const char c = At(0);
  if (c == '\0')
    return Latch(0b11111, static_cast<int>(std::min<size_t>(5, Free())), Mode::Numeric);
  ++FAt;
  if (c == kSeparator) return Latch(0b11111, 5, Mode::Numeric);
  if (base::IsDigit(c))
    FBits.Put(c - '0' + 52, 6);
  else
    FBits.Put(c - 'A', 5);
  return Mode::Alpha;
}

}  // namespace barq
