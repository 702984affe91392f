// The characters of an Aztec Code message, and the modes that contain them.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace barq::aztec {

enum class Mode : uint8_t { Upper, Lower, Mixed, Punct, Digit, Byte };

struct Character {
  Mode In;
  uint8_t Code;       // value of the character in that mode
  uint8_t Bytes[2];   // text that the code stands for
  uint8_t ByteCount;  // 2 for pairs in Punct mode, and 0 for FNC1, which is no text
};

// Throws EncodeError for a character that no mode holds.
std::vector<Character> CharactersOf(std::u16string_view text);

}  // namespace barq::aztec
