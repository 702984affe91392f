#include "barcode/gs1/element_strings.h"

#include <algorithm>

#include "barcode/frame/check_character.h"
#include "barcode/frame/data_text.h"
#include "barcode/gs1/application_identifiers.h"

namespace barq {
namespace {

bool IsIdentifier(std::u16string_view text) {
  return text.size() >= 2 && text.size() <= 4 &&
         std::all_of(text.begin(), text.end(), [](char16_t unit) { return isunidigit(unit) >= 0; });
}

class Parser {
 public:
  explicit Parser(std::u16string_view text) {
    FResult.Text = text;
    FText = text.substr(0, text.find(kEndOfData));
    FMayEndShort = FText.size() < text.size();
    FResult.Data.reserve(FText.size());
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
    if (FText[FAt] != u'(' || close == std::u16string_view::npos) return false;
    const std::u16string_view identifier = FText.substr(FAt + 1, close - FAt - 1);
    if (!IsIdentifier(identifier)) return false;
    FResult.Data += identifier;
    FAt = close + 1;

    const ElementFormat& format = FormatOf(identifier);
    const size_t start = FAt;
    if (!TakeField(format.First)) return false;
    if (format.CheckDigit && FAt - start == format.First.Length) SetCheckDigit(start);
    if (!TakeField(format.Second)) return false;
    return EndElement(!HasPredefinedLength(identifier) || format.First.Kind != FieldKind::Digits);
  }

  bool TakeField(FieldFormat field) {
    const size_t end = std::min(FText.size(), FAt + field.Length);
    const size_t start = FAt;
    for (; FAt < end && FText[FAt] != u'('; ++FAt) {
      if (field.Kind != FieldKind::UpToCharacters) {
        if (IsSeparator(FText[FAt])) break;
        if (isunidigit(FText[FAt]) < 0) return false;
      }
      FResult.Data += FText[FAt];
    }
    return field.Kind != FieldKind::Digits || FAt - start == field.Length ||
           (FMayEndShort && FAt == FText.size());
  }

  // Replaces the last digit of the field that began at `start`, whatever was typed.
  void SetCheckDigit(size_t start) {
    const std::u16string_view digits = FText.substr(start, FAt - start - 1);
    FResult.Data.back() = FResult.Text[FAt - 1] = crc(digits, kGs1Check).value();
  }

  bool EndElement(bool needsSeparator) {
    if (FAt < FText.size() && IsSeparator(FText[FAt])) ++FAt;
    if (FAt == FText.size()) return true;
    if (FText[FAt] != u'(') return false;
    if (!needsSeparator) return true;
    if (FResult.Data.back() != kFnc1) FResult.Data += kFnc1;
    FSettled = FResult.Data.size();
    return true;
  }

  static bool IsSeparator(char16_t unit) { return unit == u'#' || unit == kFnc1; }

  std::u16string_view FText;
  size_t FAt = 0;
  size_t FSettled = 0;  // the data up to here stays when a later element is at fault
  bool FMayEndShort = false;
  ElementStrings FResult;
};

}  // namespace

ElementStrings ParseElementStrings(std::u16string_view text) {
  return Parser(text).Run();
}

}  // namespace barq
