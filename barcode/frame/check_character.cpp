#include "barcode/frame/check_character.h"

#include <array>

#include "barcode/frame/alphabet.h"
#include "barcode/frame/data_text.h"

namespace barq {
namespace {

using Check = std::optional<char16_t>;

constexpr std::u16string_view kCode39Values = u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ-. $/+%";
constexpr std::u16string_view kCodabarValues = u"0123456789-$:/.+ABCD";

constexpr char16_t kBlocked = 0xFFFF;

// The values of the full ASCII characters in method 9, in five rows. Missing characters are
// blocked.
constexpr std::array<char16_t, 185> kFullAsciiValues = [] {
  std::array<char16_t, 185> values{};
  size_t at = 0;
  const auto put = [&](std::u16string_view text) {
    for (const char16_t unit : text) values[at++] = unit;
  };
  const auto run = [&](char16_t first, char16_t last) {
    for (char16_t unit = first; unit <= last; ++unit) values[at++] = unit;
  };
  constexpr std::u16string_view gap = u"          ";
  put(u"0123456789ABCDEFGHIJKLMNOPQRSTUVWXYZ\uFFFF\uFFFF-. \uFFFF\uFFFF\uFFFF");
  put(gap);
  run(u'a', u'z');
  put(gap);
  run(0x21, 0x2C);
  put(u"  /");
  put(gap);
  put(u":");
  put(gap);
  run(0x1B, 0x1F);
  run(0x3B, 0x3F);
  run(0x5B, 0x5F);
  run(0x7B, 0x7F);
  put(u"\uFFFF@`");
  put(gap);
  run(0x01, 0x1A);
  return values;
}();

char16_t Digit(uint64_t value) {
  return static_cast<char16_t>(u'0' + value);
}
char16_t UpToTen(uint64_t sum) {
  return Digit((10 - sum % 10) % 10);
}

// Calculates the sum with the weights 3 and 1 from the right. A function character has no weight,
// but two in a row are an error.
std::optional<uint64_t> Gs1Sum(std::u16string_view data) {
  uint64_t sum = 0;
  int weight = 3;
  for (size_t left = data.size(); left > 0; --left) {
    if (data[left - 1] > 0x7F && --left == 0) break;
    const int digit = isunidigit(data[left - 1]);
    if (digit < 0) return std::nullopt;
    sum += digit * weight;
    weight = 4 - weight;
  }
  return sum;
}

Check Code128Check(std::u16string_view data) {
  uint64_t sum = 104;
  for (size_t i = 0; i < data.size(); ++i) {
    if (data[i] < 0x20 || data[i] > 0x7F) return std::nullopt;
    sum += (data[i] - 32) * (i + 1);
  }
  return static_cast<char16_t>(sum % 103 + 32);
}

Check Modulo11(std::u16string_view data) {
  uint64_t sum = 0;
  int weight = 2;
  for (size_t left = data.size(); left > 0; --left) {
    const int digit = isunidigit(data[left - 1]);
    if (digit < 0) return std::nullopt;
    sum += digit * weight;
    weight = weight == 7 ? 2 : weight + 1;
  }
  const uint64_t rest = (11 - sum % 11) % 11;
  return rest == 10 ? u'?' : Digit(rest);
}

// Calculates the Luhn check character. Only characters at the doubled positions have to be digits.
Check Luhn(std::u16string_view data) {
  uint64_t sum = 0;
  bool doubled = true;
  for (size_t left = data.size(); left > 0; --left, doubled = !doubled) {
    const int digit = isunidigit(data[left - 1]);
    if (doubled && digit < 0) return std::nullopt;
    if (digit > 0) sum += !doubled ? digit : digit < 5 ? 2 * digit : 2 * digit - 9;
  }
  return UpToTen(sum);
}

// The sum of the positions of the data's characters in one of these lists determines the check
// character.
constexpr Alphabet kCode39Alphabet(kCode39Values);
constexpr Alphabet kCodabarAlphabet(kCodabarValues);
constexpr Alphabet kFullAsciiAlphabet({kFullAsciiValues.data(), kFullAsciiValues.size()});

std::optional<uint64_t> SumOfValues(std::u16string_view data, const Alphabet& alphabet) {
  uint64_t sum = 0;
  for (const char16_t unit : data) {
    if (!alphabet.Has(unit)) return std::nullopt;
    sum += alphabet.ValueOf(unit);
  }
  return sum;
}

}  // namespace

std::optional<char16_t> crc(std::u16string_view data, int32_t method) {
  switch (method) {
    case kGs1Check:
      if (const auto sum = Gs1Sum(data)) return UpToTen(*sum);
      return std::nullopt;
    case 2:
      return Code128Check(data);
    case 3:
      if (const auto sum = SumOfValues(data, kCode39Alphabet)) return kCode39Values[*sum % 43];
      return std::nullopt;
    case 4:
      if (const auto sum = SumOfValues(data, kCodabarAlphabet))
        return kCodabarValues[(16 - *sum % 16) % 16];
      return std::nullopt;
    case 5:
      return Modulo11(data);
    case kLuhnCheck:
      return Luhn(data);
    case 7:
      if (const auto sum = Gs1Sum(data)) return UpToTen(*sum + 1);
      return std::nullopt;
    case 8:
      if (const auto sum = SumOfValues(data, kCode39Alphabet)) return kCode39Values[*sum % 36];
      return std::nullopt;
    case 9:
      if (const auto sum = SumOfValues(data, kFullAsciiAlphabet))
        if (const char16_t check = kFullAsciiValues[*sum % 43]; check != kBlocked) return check;
      return std::nullopt;
    default:
      return std::nullopt;
  }
}

CheckedData::CheckedData(const char16_t* data, int32_t method) : Text(DataOf(data)) {
  if (method == kNoCheck) return;
  const std::optional<char16_t> check = crc(Text, method);
  Failed = !check;
  if (check) Text += *check;
}

}  // namespace barq
