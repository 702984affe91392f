// A set of ASCII characters in the order of their values.
#pragma once

#include <array>
#include <cstdint>
#include <string_view>

namespace barq {

class Alphabet {
 public:
  // Characters outside ASCII are never found, but their positions count. If a character occurs
  // twice, the first position is used.
  constexpr Alphabet(std::u16string_view characters) {
    FValues.fill(-1);
    for (size_t value = characters.size(); value-- > 0;)
      if (characters[value] < FValues.size())
        FValues[characters[value]] = static_cast<int16_t>(value);
  }

  // The value of a character, -1 when the alphabet lacks it.
  constexpr int ValueOf(char16_t unit) const { return unit < FValues.size() ? FValues[unit] : -1; }
  constexpr bool Has(char16_t unit) const { return ValueOf(unit) >= 0; }

 private:
  std::array<int16_t, 128> FValues{};
};

}  // namespace barq
