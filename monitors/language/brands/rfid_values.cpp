#include "monitors/language/brands/rfid_values.h"

#include <algorithm>
#include <bit>

#include "base/ascii.h"

namespace vlm {

std::string HexTextToBytes(std::string_view text) {
  constexpr std::string_view kDigits = "0123456789ABCDEF";
  const auto digit = [&](char c) {
    return std::min(kDigits.find(base::ToUpper(c)), kDigits.size());
  };
  std::string bytes;
  for (size_t at = 0; at + 1 < text.size(); at += 2)
    bytes += static_cast<char>(digit(text[at]) * 16 + digit(text[at + 1]));
  return bytes;
}

int16_t MaskedTableValue(int value, int mask, std::span<const int16_t> table) {
  constexpr int16_t kUnknown = 128;
  if (value < 1) return kUnknown;
  const unsigned upTo = (uint64_t{1} << std::bit_width(static_cast<unsigned>(value))) - 1;
  const int count = std::popcount(static_cast<unsigned>(mask) & upTo);
  return count >= 1 && static_cast<size_t>(count) <= table.size() ? table[count - 1] : kUnknown;
}

}  // namespace vlm
