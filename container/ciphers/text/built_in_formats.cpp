#include "container/ciphers/text/built_in_formats.h"

#include <algorithm>
#include <array>
#include <cstdint>

#include "base/ascii.h"

namespace orv {
namespace {

// The meaning of an input character: its index in the alphabet, or one of these constants.
constexpr int8_t kTolerated = -1;
constexpr int8_t kForbidden = -2;

class CharTable {
 public:
  constexpr CharTable(std::string_view alphabet, std::string_view tolerated) : FAlphabet(alphabet) {
    FMeanings.fill(kForbidden);
    for (const char c : tolerated) FMeanings[static_cast<uint8_t>(c)] = kTolerated;
    for (size_t i = 0; i < alphabet.size(); ++i)
      FMeanings[static_cast<uint8_t>(alphabet[i])] = static_cast<int8_t>(i);
  }

  char operator[](unsigned value) const { return FAlphabet[value]; }
  int MeaningOf(char c) const { return FMeanings[static_cast<uint8_t>(c)]; }
  bool Allows(std::string_view text) const {
    return std::all_of(text.begin(), text.end(),
                       [&](char c) { return MeaningOf(c) != kForbidden; });
  }

 private:
  std::string_view FAlphabet;
  std::array<int8_t, 256> FMeanings{};
};

// Encodes three bytes as four characters, most significant bits first.
std::string EncodeTriple(const CharTable& table, std::string_view bytes) {
  uint32_t bits = 0;
  for (size_t i = 0; i < 3; ++i) bits = bits << 8 | (i < bytes.size() ? uint8_t(bytes[i]) : 0);
  return {table[bits >> 18], table[bits >> 12 & 63], table[bits >> 6 & 63], table[bits & 63]};
}

class CopyFormat final : public TStringFormat {
 public:
  std::string_view Name() const override { return "copy Input to Output"; }
  int Format() const override { return kFormatCopy; }
  std::string StrTo(std::string_view bytes) const override { return std::string(bytes); }
  std::string ToStr(std::string_view text) const override { return std::string(text); }
  bool IsValid(std::string_view, bool) const override { return true; }
};

class HexFormat final : public TStringFormat {
 public:
  explicit HexFormat(bool lower) : FLower(lower) {}

  std::string_view Name() const override {
    return FLower ? "Hexadecimal lowercase" : "Hexadecimal";
  }
  int Format() const override { return FLower ? kFormatHexLower : kFormatHex; }

  std::string StrTo(std::string_view bytes) const override {
    std::string text;
    text.reserve(2 * bytes.size());
    for (const char c : bytes) {
      text += Table()[uint8_t(c) >> 4];
      text += Table()[uint8_t(c) & 15];
    }
    return text;
  }

  std::string ToStr(std::string_view text) const override {
    std::string digits;
    bool prefixed = false;
    for (char c : text) {
      if (!FLower) c = base::ToUpper(c);
      if ((c == 'X' || c == '$') && !prefixed) {
        prefixed = true;
        digits.clear();  // the digits so far were the 0 of "0x"
      }
      if (const int digit = Table().MeaningOf(c); digit >= 0) digits += static_cast<char>(digit);
    }
    std::string bytes(digits.size() / 2, '\0');
    for (size_t i = 0; i < bytes.size(); ++i)
      bytes[i] = static_cast<char>(digits[2 * i] << 4 | digits[2 * i + 1]);
    return bytes;
  }

  bool IsValid(std::string_view value, bool toStr) const override {
    return !toStr || Table().Allows(value);
  }

 private:
  const CharTable& Table() const {
    static constexpr CharTable kUpper("0123456789ABCDEF", "X$ abcdefhHx()[]{},;:-_/\\*+\"'\t\n\r");
    static constexpr CharTable kLower("0123456789abcdef", "X$ ABCDEFhHx()[]{},;:-_/\\*+\"'\t\n\r");
    return FLower ? kLower : kUpper;
  }

  const bool FLower;
};

class MimeFormat final : public TStringFormat {
 public:
  std::string_view Name() const override { return "MIME Base 64"; }
  int Format() const override { return kFormatMime64; }

  std::string StrTo(std::string_view bytes) const override {
    std::string text;
    for (; !bytes.empty(); bytes.remove_prefix(std::min<size_t>(3, bytes.size()))) {
      text += EncodeTriple(kTable, bytes);
      if (bytes.size() < 3)
        text.replace(text.size() - 3 + bytes.size(), 3 - bytes.size(), 3 - bytes.size(), '=');
    }
    return text;
  }

  std::string ToStr(std::string_view text) const override {
    std::string bytes;
    uint32_t bits = 0;
    int count = 0;
    for (const char c : text.substr(0, text.find('='))) {
      const int value = kTable.MeaningOf(c);
      if (value < 0) continue;
      bits = bits << 6 | static_cast<uint32_t>(value);
      count += 6;
      if (count < 8) continue;
      count -= 8;
      bytes += static_cast<char>(bits >> count);
    }
    return bytes;
  }

  bool IsValid(std::string_view value, bool toStr) const override {
    return !toStr || kTable.Allows(value);
  }

 private:
  static constexpr CharTable kTable{
      "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/",
      "= $()[]{},;:-_\\*\"'\t\n\r"};
};

// A format with lines of up to 45 bytes. Each line starts with a character for its length.
class LineFormat final : public TStringFormat {
 public:
  LineFormat(std::string_view name, int format, const CharTable& table)
      : FName(name), FFormat(format), FTable(table) {}

  std::string_view Name() const override { return FName; }
  int Format() const override { return FFormat; }

  std::string StrTo(std::string_view bytes) const override {
    std::string text;
    while (!bytes.empty()) {
      std::string_view line = bytes.substr(0, kLineLength);
      bytes.remove_prefix(line.size());
      text += FTable[static_cast<unsigned>(line.size())];
      for (; !line.empty(); line.remove_prefix(std::min<size_t>(3, line.size())))
        text += EncodeTriple(FTable, line);
    }
    return text;
  }

  std::string ToStr(std::string_view text) const override {
    std::string bytes;
    if (!Decode(text, bytes))
      throw EStringFormat("Input is not an valid " + std::string(FName) + " Format.");
    return bytes;
  }

  bool IsValid(std::string_view value, bool toStr) const override {
    std::string bytes;
    return !toStr || (FTable.Allows(value) && Decode(value, bytes));
  }

 private:
  static constexpr int kLineLength = 45;

  bool Decode(std::string_view text, std::string& bytes) const {
    for (size_t at = 0; at < text.size();) {
      int left = FTable.MeaningOf(text[at++]);
      if (left < 0 || left > kLineLength) return false;
      for (; left > 0; left -= 3) {
        uint32_t bits = 0;
        for (int count = 0; count < 4; ++at) {
          if (at >= text.size()) return false;
          const int value = FTable.MeaningOf(text[at]);
          if (value < 0) continue;
          bits = bits << 6 | static_cast<uint32_t>(value);
          ++count;
        }
        for (int i = 0; i < std::min(left, 3); ++i)
          bytes += static_cast<char>(bits >> (16 - 8 * i));
      }
    }
    return true;
  }

  const std::string_view FName;
  const int FFormat;
  const CharTable& FTable;
};

constexpr CharTable kUuTable("`!\"#$%&'()*+,-./0123456789:;<=>?@ABCDEFGHIJKLMNOPQRSTUVWXYZ[\\]^_",
                             " \t\n\r");
constexpr CharTable kXxTable("+-0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz",
                             " \"()[]'\t\n\r");

}  // namespace

std::vector<std::shared_ptr<const TStringFormat>> MakeBuiltInFormats() {
  return {std::make_shared<CopyFormat>(),
          std::make_shared<HexFormat>(false),
          std::make_shared<HexFormat>(true),
          std::make_shared<MimeFormat>(),
          std::make_shared<LineFormat>("UU Coding", kFormatUu, kUuTable),
          std::make_shared<LineFormat>("XX Coding", kFormatXx, kXxTable)};
}

}  // namespace orv
