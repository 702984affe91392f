// Small conversions of the byte strings that element data and commands are made of.
#pragma once

#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>

#include "driver/modeldb/text/numbers.h"

namespace thermdrv {

inline constexpr char kEsc = 0x1B;

// Begins a reference to a label program's variable; three digits of length follow.
inline constexpr std::string_view kVariableRefMarker = "\033\033#";

inline std::string FormatHexByte(uint8_t byte) {
  return FormatHexDigits(byte, 2);
}

// Writes a control character for printers whose escaping is Escaping::UnicodeFields.
inline std::string UnicodeField(uint8_t control) {
  return "[U:$" + FormatHexByte(control) + "]";
}

// Unicode data travels as the bytes of little-endian UTF-16. An odd last byte is dropped.
inline std::u16string Utf16FromBytes(std::string_view bytes) {
  std::u16string text(bytes.size() / 2, u'\0');
  if (!text.empty()) std::memcpy(text.data(), bytes.data(), 2 * text.size());
  return text;
}

inline std::string BytesOfUtf16(std::u16string_view text) {
  return {reinterpret_cast<const char*>(text.data()), 2 * text.size()};
}

inline std::string_view UpToNul(std::string_view bytes) {
  return bytes.substr(0, bytes.find('\0'));
}

}  // namespace thermdrv
