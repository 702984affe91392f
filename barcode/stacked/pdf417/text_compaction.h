// PDF417's text compaction: two values of 30 in a codeword, in four sub-modes.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace barq::pdf417 {

// Returns whether one of the sub-modes contains the character.
bool IsText(char16_t unit);

class TextCompaction {
 public:
  // Encodes characters for which IsText holds. The sub-mode is kept from one call to the next.
  std::vector<uint16_t> Encode(std::u16string_view text);

 private:
  enum SubMode { Alpha, Lower, Mixed, Punctuation };

  void SwitchFor(char16_t unit, char16_t next);

  SubMode FSubMode = Alpha;
  SubMode FNextIn = Alpha;  // of the next character alone, after a shift
  std::vector<uint8_t> FValues;
};

}  // namespace barq::pdf417
