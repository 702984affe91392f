// The ranges that the character map shows: the blocks of Unicode's basic plane, and two of its own.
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
  std::string Name;  // in English, and a key
  char16_t First;
  char16_t Last;
};

const std::vector<TCharFilter>& CharFilters();
// The filter whose Value this is, or null.
const TCharFilter* FindCharFilter(int value);

}  // namespace orv
