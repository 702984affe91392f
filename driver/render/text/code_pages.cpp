#include "driver/render/text/code_pages.h"

#include <iconv.h>

#include "base/scope_guard.h"

namespace thermdrv {
namespace {

// The printer's own single-byte set: ASCII, and the half-width katakana above it.
constexpr int kHalfWidthKana = 2022;
constexpr int kUtf8 = 65001;

std::string EncodeHalfWidthKana(std::u16string_view text) {
  std::string bytes;
  for (const char16_t unit : text) bytes += static_cast<char>(unit >> 8 == 0xFF ? unit + 64 : unit);
  return bytes;
}

bool IsSurrogatePair(std::u16string_view text) {
  return text.size() >= 2 && (text[0] & 0xFC00) == 0xD800 && (text[1] & 0xFC00) == 0xDC00;
}

}  // namespace

std::optional<std::string> EncodeInCodePage(std::u16string_view text, int codePage) {
  if (codePage == kHalfWidthKana) return EncodeHalfWidthKana(text);
  const std::string name = codePage == kUtf8 ? "UTF-8" : "CP" + std::to_string(codePage);
  const iconv_t converter = iconv_open(name.c_str(), "UTF-16LE");
  if (converter == reinterpret_cast<iconv_t>(-1)) return std::nullopt;
  const base::ScopeGuard close([&] { iconv_close(converter); });

  std::string bytes;
  while (!text.empty()) {
    const size_t units = IsSurrogatePair(text) ? 2 : 1;
    char character[8];
    char* in = reinterpret_cast<char*>(const_cast<char16_t*>(text.data()));
    char* out = character;
    size_t inLeft = 2 * units, outLeft = sizeof character;
    if (iconv(converter, &in, &inLeft, &out, &outLeft) == static_cast<size_t>(-1))
      bytes += '?';
    else
      bytes.append(character, out);
    text.remove_prefix(units);
  }
  return bytes;
}

}  // namespace thermdrv
