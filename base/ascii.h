// ASCII digits and letter case, for bytes and UTF-16. The functions of <cctype> depend on the
// program's locale, and their behaviour is undefined for a negative char.
#pragma once

#include <algorithm>
#include <string_view>

namespace base {

// These take an int, since a char would cut off the upper half of a UTF-16 character.
constexpr bool IsDigit(int c) {
  return c >= '0' && c <= '9';
}
constexpr bool IsUpper(int c) {
  return c >= 'A' && c <= 'Z';
}
constexpr bool IsLower(int c) {
  return c >= 'a' && c <= 'z';
}
constexpr bool IsLetter(int c) {
  return IsUpper(c) || IsLower(c);
}

// Only ASCII letters change; other characters are returned as they are.
template <typename Char>
constexpr Char ToUpper(Char c) {
  return IsLower(c) ? static_cast<Char>(c - 'a' + 'A') : c;
}
template <typename Char>
constexpr Char ToLower(Char c) {
  return IsUpper(c) ? static_cast<Char>(c - 'A' + 'a') : c;
}

constexpr bool EqualIgnoringCase(std::string_view a, std::string_view b) {
  return std::ranges::equal(a, b, {}, ToLower<char>, ToLower<char>);
}

}  // namespace base
