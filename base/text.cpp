#include "base/text.h"

#include <iconv.h>

#include <map>
#include <memory>
#include <mutex>
#include <stdexcept>
#include <unordered_map>

namespace base {
namespace {

constexpr char16_t kInvalid = 0xFFFD;

struct CodePage {
  std::array<char16_t, 256> Characters;
  std::unordered_map<char16_t, char> Bytes;
};

std::string IconvName(int codePage) {
  if (codePage > 28590 && codePage < 28606) return "ISO-8859-" + std::to_string(codePage - 28590);
  constexpr std::pair<int, const char*> kNames[] = {
      {20866, "KOI8-R"}, {20932, "EUC-JP"}, {20936, "GB2312"},  {50220, "ISO-2022-JP"},
      {51932, "EUC-JP"}, {51949, "EUC-KR"}, {54936, "GB18030"}, {65001, "UTF-8"}};
  for (const auto& [number, name] : kNames)
    if (number == codePage) return name;
  return "CP" + std::to_string(codePage);
}

std::unique_ptr<CodePage> LoadCodePage(int codePage) {
  const iconv_t converter = iconv_open("UTF-16LE", IconvName(codePage).c_str());
  if (converter == reinterpret_cast<iconv_t>(-1))
    throw std::invalid_argument("Unknown code page " + std::to_string(codePage));
  auto page = std::make_unique<CodePage>();
  for (int byte = 0; byte < 256; ++byte) {
    char in = static_cast<char>(byte);
    char16_t out[2] = {};
    char* inPointer = &in;
    char* outPointer = reinterpret_cast<char*>(out);
    size_t inLeft = 1;
    size_t outLeft = sizeof out;
    const size_t result = iconv(converter, &inPointer, &inLeft, &outPointer, &outLeft);
    // Flushes the converter: the ones for Hebrew and Vietnamese keep a letter back in case an
    // accent follows.
    iconv(converter, nullptr, nullptr, &outPointer, &outLeft);
    const bool defined = result != static_cast<size_t>(-1) && outLeft == sizeof out - 2;
    page->Characters[byte] = defined ? out[0] : static_cast<char16_t>(byte);
    page->Bytes.try_emplace(page->Characters[byte], in);
  }
  iconv_close(converter);
  return page;
}

const CodePage& FindCodePage(int codePage) {
  static std::mutex lock;
  static std::map<int, std::unique_ptr<CodePage>> pages;
  const std::lock_guard guard(lock);
  std::unique_ptr<CodePage>& page = pages[codePage];
  if (!page) page = LoadCodePage(codePage);
  return *page;
}

}  // namespace

std::u16string ToUtf16(std::string_view utf8) {
  std::u16string text;
  text.reserve(utf8.size());
  for (size_t i = 0; i < utf8.size();) {
    const auto lead = static_cast<unsigned char>(utf8[i++]);
    if (lead < 0x80) {
      text += static_cast<char16_t>(lead);
      continue;
    }
    const int following = lead >= 0xF0 && lead < 0xF5   ? 3
                          : lead >= 0xE0 && lead < 0xF0 ? 2
                          : lead >= 0xC2 && lead < 0xE0 ? 1
                                                        : 0;
    char32_t code = following ? lead & (0x3F >> following) : kInvalid;
    bool whole = following > 0;
    for (int n = 0; n < following; ++n) {
      if (i == utf8.size() || (utf8[i] & 0xC0) != 0x80) {
        whole = false;
        break;
      }
      code = code << 6 | (utf8[i++] & 0x3F);
    }
    constexpr char32_t kSmallest[] = {0, 0x80, 0x800, 0x10000};
    if (!whole || code < kSmallest[following] || code > 0x10FFFF || (code >> 11) == 0x1B) {
      text += kInvalid;
    } else if (code < 0x10000) {
      text += static_cast<char16_t>(code);
    } else {
      text += static_cast<char16_t>(0xD7C0 + (code >> 10));
      text += static_cast<char16_t>(0xDC00 + (code & 0x3FF));
    }
  }
  return text;
}

std::string ToUtf8(std::u16string_view utf16) {
  std::string text;
  text.reserve(utf16.size());
  for (size_t i = 0; i < utf16.size(); ++i) {
    char32_t code = utf16[i];
    if ((code >> 10) == 0x36 && i + 1 < utf16.size() && (utf16[i + 1] >> 10) == 0x37)
      code = 0x10000 + ((code & 0x3FF) << 10) + (utf16[++i] & 0x3FF);
    else if ((code >> 11) == 0x1B)
      code = kInvalid;
    if (code < 0x80) {
      text += static_cast<char>(code);
      continue;
    }
    const int following = code < 0x800 ? 1 : code < 0x10000 ? 2 : 3;
    text += static_cast<char>((0xFF00 >> (following + 1) & 0xFF) | code >> (6 * following));
    for (int n = following - 1; n >= 0; --n)
      text += static_cast<char>(0x80 | (code >> (6 * n) & 0x3F));
  }
  return text;
}

const std::array<char16_t, 256>& CodePageTable(int codePage) {
  return FindCodePage(codePage).Characters;
}

std::u16string DecodeBytes(std::string_view bytes, int codePage) {
  const auto& characters = CodePageTable(codePage);
  std::u16string text;
  text.reserve(bytes.size());
  for (const char byte : bytes) text += characters[static_cast<unsigned char>(byte)];
  return text;
}

std::string EncodeBytes(std::u16string_view text, int codePage, char replacement) {
  const CodePage& page = FindCodePage(codePage);
  std::string bytes;
  bytes.reserve(text.size());
  for (const char16_t character : text) {
    const auto found = page.Bytes.find(character);
    if (found != page.Bytes.end())
      bytes += found->second;
    else if (replacement != 0)
      bytes += replacement;
  }
  return bytes;
}

std::optional<std::string> EncodeMultiByte(std::u16string_view text, int codePage) {
  const iconv_t converter = iconv_open(IconvName(codePage).c_str(), "UTF-16LE");
  if (converter == reinterpret_cast<iconv_t>(-1)) return std::nullopt;

  // Leaves room for a shift sequence before every character and after the last one.
  constexpr size_t kMostBytes = 8;
  std::string bytes(kMostBytes * (text.size() + 1), '\0');
  char* out = bytes.data();
  size_t outLeft = bytes.size();
  const auto convert = [&](std::u16string_view units) {
    char* in = reinterpret_cast<char*>(const_cast<char16_t*>(units.data()));
    size_t inLeft = 2 * units.size();
    iconv(converter, &in, &inLeft, &out, &outLeft);
    return units.substr(units.size() - inLeft / 2);
  };
  while (!text.empty() && !(text = convert(text)).empty()) {
    const bool pair = text.size() > 1 && (text[0] >> 10) == 0x36 && (text[1] >> 10) == 0x37;
    text.remove_prefix(pair ? 2 : 1);
    convert(u"?");
  }
  iconv(converter, nullptr, nullptr, &out, &outLeft);
  iconv_close(converter);
  bytes.resize(bytes.size() - outLeft);
  return bytes;
}

}  // namespace base
