// Compares the names of entries, ignoring their letter case, in the order of the user's language.
// Names are in Windows-1252.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "zelcore02_export.h"

namespace orv {

class ZELCORE02_EXPORT TNameCollation {
 public:
  // `locale` is the system's name of a locale, or "" for that of the user. If the system lacks it,
  // names are sorted by character codes.
  explicit TNameCollation(const std::string& locale);

  // Negative, 0 or positive as `a` sorts before, with or after `b`.
  int CompareText(std::string_view a, std::string_view b) const {
    return Compare(a, b, FTextRanks);
  }
  int CompareStr(std::string_view a, std::string_view b) const { return Compare(a, b, FRanks); }

  // The first eight characters of a name as a number that compares as they do.
  uint64_t TextPrefix(std::string_view name) const;
  // Returns the number of equal characters at the beginning of both names, ignoring letter case.
  size_t CommonLength(std::string_view a, std::string_view b) const;

 private:
  using TRanks = std::array<uint8_t, 256>;
  static int Compare(std::string_view a, std::string_view b, const TRanks& ranks);

  TRanks FRanks;      // the place of each character in the locale's order
  TRanks FTextRanks;  // the place of each character's capital letter
};

// The collation of the user's locale.
ZELCORE02_EXPORT const TNameCollation& UserCollation();

inline int Q_AnsiPCompText(std::string_view a, std::string_view b) {
  return UserCollation().CompareText(a, b);
}
inline int Q_AnsiPCompStr(std::string_view a, std::string_view b) {
  return UserCollation().CompareStr(a, b);
}

}  // namespace orv
