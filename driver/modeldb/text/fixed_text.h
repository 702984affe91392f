// NUL-terminated texts in the fixed fields of stored and exchanged records.
#pragma once

#include <algorithm>
#include <cstring>
#include <string_view>

namespace thermdrv {

// Cuts the text to the field, with its NUL, and clears the rest.
template <size_t Size>
void SetText(char (&field)[Size], std::string_view text) {
  const size_t length = std::min(text.size(), Size - 1);
  std::memcpy(field, text.data(), length);
  std::memset(field + length, 0, Size - length);
}

// Ends at the NUL, or with the field when it has none.
template <size_t Size>
std::string_view TextOf(const char (&field)[Size]) {
  return {field, strnlen(field, Size)};
}

}  // namespace thermdrv
