// NUL-terminated texts in the fixed fields of stored and exchanged records.
#pragma once

#include <algorithm>
#include <string_view>
#include <type_traits>

namespace base {

// Cuts the text to the field, with its NUL, and clears the rest.
template <typename Char, size_t kSize>
void SetText(Char (&field)[kSize], std::type_identity_t<std::basic_string_view<Char>> text) {
  const size_t length = text.copy(field, kSize - 1);
  std::fill(field + length, field + kSize, Char{});
}

// Ends at the NUL, or with the field when it has none.
template <typename Char, size_t kSize>
std::basic_string_view<Char> TextOf(const Char (&field)[kSize]) {
  const std::basic_string_view<Char> text(field, kSize);
  return text.substr(0, text.find(Char{}));
}

}  // namespace base
