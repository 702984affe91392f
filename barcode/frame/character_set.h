// Converts characters to bytes of the two character sets that symbols can hold.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace barq {

enum class CharacterSet { Latin1, Dos437 };

// The byte of the character or, where the set lacks it, of the plain letter or sign that comes
// closest ("A" for "Ā"); nothing when there is neither. U+2400 is the byte 0, U+2421 is 0x7F.
std::optional<uint8_t> ByteOf(char16_t unit, CharacterSet set);

struct LocalText {
  std::string Bytes;
  bool Complete = true;  // false when a character became a space for want of a byte
};
LocalText uni2local(std::u16string_view text, CharacterSet set);

}  // namespace barq
