// Converts characters to the bytes of the two character sets that symbols support.
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace barq {

enum class CharacterSet { Latin1, Dos437 };

// Returns the byte of the character. If the character set lacks it, returns the most similar letter
// or sign, such as "A" for "Ā", or nullopt if there is none. U+2400 becomes the byte 0, and U+2421
// becomes 0x7F.
std::optional<uint8_t> ByteOf(char16_t unit, CharacterSet set);

struct LocalText {
  std::string Bytes;
  bool Complete = true;  // false if a character was replaced by a space
};
LocalText uni2local(std::u16string_view text, CharacterSet set);

}  // namespace barq
