// NUL-terminated texts in the fixed fields of stored and exchanged records.
#pragma once

#include <algorithm>
#include <string_view>
#include <type_traits>

namespace base {

// Copies the text into the field, cut to leave room for the NUL, and clears the rest.
template <typename Char, size_t kSize>
void SetText(Char (&field)[kSize], std::type_identity_t<std::basic_string_view<Char>> text) {
  const size_t length = text.copy(field, kSize - 1);
  std::fill(field + length, field + kSize, Char{});
}

// Returns the text of the field up to its NUL, or the whole field if it has none.
template <typename Char, size_t kSize>
std::basic_string_view<Char> TextOf(const Char (&field)[kSize]) {
  const std::basic_string_view<Char> text(field, kSize);
  return text.substr(0, text.find(Char{}));
}

}  // namespace base
