#include "barcode/linear/linear_symbol.h"

#include "barcode/frame/data_text.h"

namespace barq {
namespace {

// No element can have the width 1234, since that is the end mark of the symbol.
uint16_t WordOf(int64_t width) {
  return width > 0 && width < kGuardBar && width != kEndOfSymbol ? static_cast<uint16_t>(width) : 0;
}

}  // namespace

LinearSymbol::LinearSymbol(uint16_t* words, char16_t* text, int32_t module)
    : FWords(words), FText(text), FHasText(text != nullptr) {
  for (size_t modules = 1; modules < FWidths.size(); ++modules)
    FWidths[modules] = WordOf(static_cast<int64_t>(modules) * module);
}

LinearSymbol::LinearSymbol(uint16_t* words, char16_t* text, int32_t narrow, int32_t wide)
    : FWords(words), FText(text), FHasText(text != nullptr) {
  FWidths[1] = WordOf(narrow);
  FWidths[2] = WordOf(wide);
  FWidths[3] = WordOf(static_cast<int64_t>(narrow) + wide);
}

void LinearSymbol::Put(uint32_t pattern, bool guardBars) {
  std::array<uint16_t, 10> widths;
  auto first = widths.end();
  bool isWhole = true;
  for (; pattern > 0; pattern /= 10) {
    *--first = FWidths[pattern % 10];
    isWhole &= *first != 0;
  }
  if (isWhole && !guardBars) return FWords.Put({first, widths.end()});
  for (; first != widths.end(); ++first) PutWord(*first, guardBars);
}

void LinearSymbol::PutDots(int width, bool guardBar) {
  PutWord(WordOf(width), guardBar);
}

void LinearSymbol::PutWord(uint16_t width, bool guardBar) {
  if (width == 0) FFailed = true;
  const bool isBar = FWords.Count() % 2 == 0;
  FWords.Put(isBar && guardBar ? width + kGuardBar : width);
}

void LinearSymbol::PutText(char16_t unit) {
  if (FHasText) FText.Put(unit);
}

void LinearSymbol::PutText(std::u16string_view text) {
  for (const char16_t unit : text) PutText(unit);
}

int LinearSymbol::PutDigit(char16_t unit) {
  const int value = isunidigit(unit);
  if (value < 0) {
    MarkInvalid();
    return 0;
  }
  PutText(unit);
  return value;
}

void LinearSymbol::MarkInvalid() {
  PutText(kInvalidMark);
  FFailed = true;
}

int32_t LinearSymbol::Close() {
  FWords.Put(0);
  FWords.Close(kEndOfSymbol);
  if (FHasText) FText.Close(0);
  return FFailed || FWords.Overflow() || (FHasText && FText.Overflow()) ? 1 : 0;
}

}  // namespace barq
