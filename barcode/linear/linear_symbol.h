// Writes a linear symbol to the caller's buffers: the bars, the spaces and the readable text.
#pragma once

#include <array>
#include <string>

#include "barcode/frame/check_character.h"
#include "barcode/frame/encode_error.h"
#include "barcode/frame/word_writer.h"

namespace barq {

class LinearSymbol {
 public:
  // For symbologies whose elements have widths of one to nine modules.
  LinearSymbol(uint16_t* words, char16_t* text, int32_t module);
  // For symbologies with two element widths. In the patterns, 1 is narrow, 2 is wide, and 3 is the
  // sum of both.
  LinearSymbol(uint16_t* words, char16_t* text, int32_t narrow, int32_t wide);

  // The decimal digits of the pattern are the widths of its elements, 2331112 for seven. The first
  // is a bar or a space, whichever is due. Guard bars are drawn longer.
  void Put(uint32_t pattern, bool guardBars = false);
  void PutDots(int width, bool guardBar = false);

  void PutText(char16_t unit);
  void PutText(std::u16string_view text);

  // Writes a digit to the readable text and returns its value. Any other character is marked in the
  // text and makes the symbol invalid. It counts as 0.
  int PutDigit(char16_t unit);

  // Marks the symbol as failed, because the data cannot be encoded. The symbol is still completed,
  // with other characters instead.
  void Fail() { FFailed = true; }
  void MarkInvalid();
  // Returns whether the buffer is full, which makes the symbol invalid.
  bool Full() const { return FWords.Overflow(); }

  // Closes both buffers, and returns the result for the entry point.
  int32_t Close();

 private:
  void PutWord(uint16_t width, bool guardBar);

  WordWriter FWords;
  TextWriter FText;
  bool FHasText;
  std::array<uint16_t, 10> FWidths{};  // 0 for a width that does not fit in a word
  bool FFailed = false;
};

// The frame of the entry points: appends the check character, calls
// encode(LinearSymbol&, std::u16string& data) and closes the symbol.
template <typename Encode>
int32_t EncodeLinear(LinearSymbol symbol, const char16_t* data, int32_t checkMethod,
                     Encode encode) {
  return ResultOf([&] {
    CheckedData checked(data, checkMethod);
    if (checked.Failed) symbol.Fail();
    encode(symbol, checked.Text);
    return symbol.Close();
  });
}

}  // namespace barq
