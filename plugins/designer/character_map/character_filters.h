// The ranges of characters that the character map can show: the blocks of Unicode's basic plane,
// and two additional ranges.
#pragma once

#include <QString>
#include <vector>

namespace orv {

inline constexpr int kAllCharsFilter = 0;  // all characters from 256 on
inline constexpr int kBasicLatinFilter = 1;
inline constexpr int kLatin1SupplementFilter = 2;
inline constexpr int kBarcodeCodesFilter = 97;

struct TCharFilter {
  int Value;
  std::string Name;  // the English name, which is also the key of its translation
  char16_t First;
  char16_t Last;
};

const std::vector<TCharFilter>& CharFilters();
// Returns the filter with this Value, or null.
const TCharFilter* FindCharFilter(int value);

}  // namespace orv
