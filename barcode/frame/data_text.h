// The text that a caller hands in, one character a code unit.
#pragma once

#include <string_view>

namespace barq {

// The text up to its terminator; empty for a null pointer.
std::u16string_view DataOf(const char16_t* data);

// "0" to "9" give 0 to 9, everything else -1.
constexpr int isunidigit(char16_t unit) {
  return unit >= u'0' && unit <= u'9' ? unit - u'0' : -1;
}

// a to z become A to Z; nothing else changes.
constexpr char16_t touniupper(char16_t unit) {
  return unit >= u'a' && unit <= u'z' ? static_cast<char16_t>(unit - u'a' + u'A') : unit;
}

}  // namespace barq
