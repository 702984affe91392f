#include "driver/ui/settings_files/settings_format.h"

#include <charconv>

#include "driver/modeldb/text/numbers.h"

namespace thermui {

std::string Numbered(std::string_view prefix, int64_t number) {
  return std::string(prefix).append(std::to_string(number));
}

std::string EscapeBytes(std::string_view bytes) {
  std::string text;
  for (const char byte : bytes) {
    const auto code = static_cast<uint8_t>(byte);
    const bool opensQuotes = byte == '"' && text.empty();  // readers of INI files would remove it
    if (code <= ' ' || code >= 0x80 || byte == '\\' || opensQuotes)
      text.append("\\").append(thermdrv::FormatHexDigits(code, 2));
    else
      text += byte;
  }
  return text;
}

std::string UnescapeBytes(std::string_view text) {
  std::string bytes;
  for (size_t i = 0; i < text.size(); ++i) {
    if (text[i] != '\\' || i + 1 == text.size() || text[i + 1] == '\\') {
      bytes += text[i];
      continue;
    }
    const std::string_view digits = text.substr(i + 1, 2);
    uint8_t code = 0;
    std::from_chars(digits.data(), digits.data() + digits.size(), code, 16);
    bytes += static_cast<char>(code);
    i += digits.size();
  }
  return bytes;
}

}  // namespace thermui
