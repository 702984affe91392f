// Converts numbers to bytes and bytes to digits, for several template functions.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>

#include "driver/render/escaping/byte_text.h"
#include "driver/render/templates/functions/template_value.h"

namespace thermdrv {

inline std::string LittleEndianBytes(int32_t value, int32_t count) {
  RequireFit(count);
  std::string bytes;
  for (auto rest = static_cast<uint32_t>(value); count > 0; --count, rest >>= 8)
    bytes += static_cast<char>(rest);
  return bytes;
}

inline std::string BigEndianBytes(int32_t value, int32_t count) {
  std::string bytes = LittleEndianBytes(value, count);
  std::ranges::reverse(bytes);
  return bytes;
}

// Writes each byte as two capital hexadecimal digits.
inline std::string HexText(std::string_view bytes) {
  std::string text;
  for (const uint8_t byte : bytes)
    text += {"0123456789ABCDEF"[byte >> 4], "0123456789ABCDEF"[byte & 15]};
  return text;
}

// Writes each byte as two digits from '0' to '?', the 16 characters from '0' on.
inline std::string NibbleText(std::string_view bytes) {
  std::string text;
  for (const uint8_t byte : bytes)
    text += {static_cast<char>('0' + (byte >> 4)), static_cast<char>('0' + (byte & 15))};
  return text;
}

// Replaces every occurrence of the byte.
inline std::string ReplaceByte(std::string_view bytes, char byte, std::string_view replacement) {
  std::string text;
  for (const char c : bytes) text += c == byte ? replacement : std::string_view(&c, 1);
  return text;
}

}  // namespace thermdrv
