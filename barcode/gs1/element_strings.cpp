#include "barcode/gs1/element_strings.h"

#include <algorithm>
#include <optional>

#include "barcode/frame/check_character.h"
#include "barcode/frame/data_text.h"
#include "barcode/gs1/application_identifiers.h"
#include "base/ascii.h"

namespace barq {
namespace {

// Whether the character may stand between element strings.
bool IsSeparator(char16_t unit) {
  return unit == u'#' || unit == kFnc1;
}

bool IsIdentifier(std::u16string_view text) {
  return text.size() >= 2 && text.size() <= 4 &&
         std::all_of(text.begin(), text.end(), base::IsDigit);
}

class Parser {
 public:
  explicit Parser(std::u16string_view text) : FText(text.substr(0, text.find(kEndOfData))) {
    FResult.Text = text;
    FMayEndShort = FText.size() < text.size();
    FResult.Data.reserve(FText.size());
    // Readers return FNC1 as the control character GS, so users may write it in this way, too.
    constexpr char16_t kGroupSeparator = 0x1D;
    std::replace(FText.begin(), FText.end(), kGroupSeparator, kFnc1);
    std::replace(FText.begin(), FText.end(), char16_t{kNul + kGroupSeparator}, kFnc1);
  }

  ElementStrings Run() {
    while (FResult.Valid && FAt < FText.size()) {
      FResult.Valid = TakeElement();
      if (FResult.Valid || FAt == FText.size()) continue;
      FResult.Data.resize(FSettled);
    }
    return std::move(FResult);
  }

 private:
  bool TakeElement() {
    const size_t close = FText.find(u')', FAt);
    if (FText[FAt] != u'(' || close == std::u16string::npos) return false;
    const std::u16string_view identifier = Piece(FAt + 1, close - FAt - 1);
    const ElementFormat* const format = IsIdentifier(identifier) ? FormatOf(identifier) : nullptr;
    if (!format) return false;
    FResult.Data += identifier;
    FAt = close + 1;

    const size_t start = FAt;
    if (!TakeField(format->First)) return false;
    // A reader would take the next element string for the data of an empty field.
    if (FAt == start && !EndsShort()) return false;
    if (format->CheckDigit && FAt - start == format->First.Length) SetCheckDigit(start);
    if (!TakeField(format->Second)) return false;
    return EndElement(!HasPredefinedLength(identifier) || format->First.Kind != FieldKind::Digits);
  }

  bool TakeField(FieldFormat field) {
    const size_t end = std::min(FText.size(), FAt + field.Length);
    const size_t start = FAt;
    for (; FAt < end && !NextElement(); ++FAt) {
      const char16_t unit = FText[FAt];
      if (field.Kind != FieldKind::UpToCharacters && !base::IsDigit(unit)) return false;
      // An FNC1 within the data begins another element string, written without parentheses.
      if (unit == kFnc1 && !IsIdentifier(Piece(FAt + 1, 2))) return false;
      FResult.Data += unit;
    }
    return field.Kind != FieldKind::Digits || FAt - start == field.Length || EndsShort();
  }

  // Replaces the last digit of the field at `start` with the right check digit.
  void SetCheckDigit(size_t start) {
    const std::u16string_view digits = Piece(start, FAt - start - 1);
    FResult.Data.back() = FResult.Text[FAt - 1] = crc(digits, kGs1Check).value();
  }

  bool EndElement(bool needsSeparator) {
    const std::optional<size_t> next = NextElement();
    if (!next) return false;
    for (; FAt < *next; ++FAt) FResult.Text[FAt] = u'\0';
    if (FAt == FText.size() || !needsSeparator) return true;
    FResult.Data += kFnc1;
    FSettled = FResult.Data.size();
    return true;
  }

  // Returns the start of the next element string or the end of the text, if there are only
  // separators in between.
  std::optional<size_t> NextElement() const {
    size_t next = FAt;
    while (next < FText.size() && IsSeparator(FText[next])) ++next;
    return next == FText.size() || FText[next] == u'(' ? std::optional(next) : std::nullopt;
  }

  bool EndsShort() const { return FMayEndShort && FAt == FText.size(); }

  std::u16string_view Piece(size_t start, size_t length) const {
    return std::u16string_view(FText).substr(start, length);
  }

  std::u16string FText;
  size_t FAt = 0;
  size_t FSettled = 0;  // the data up to here is kept when a later element string has an error
  bool FMayEndShort = false;
  ElementStrings FResult;
};

}  // namespace

ElementStrings ParseElementStrings(std::u16string_view text) {
  return Parser(text).Run();
}

}  // namespace barq
