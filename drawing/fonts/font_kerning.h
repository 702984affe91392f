// Kerning: how much the distance of two neighbouring characters changes, in units of the font's
// design grid.
#pragma once

#include <QFont>
#include <QHash>
#include <QRawFont>
#include <limits>
#include <vector>

#include "orvdrawengr_export.h"

namespace orv {

// Reads the pairs of the font's "kern" table. For a font without one, each pair is laid out with
// and without kerning.
class ORVDRAWENGR_EXPORT FontKerning {
 public:
  FontKerning() = default;
  FontKerning(const QFont& font, const QRawFont& designFont);

  bool IsAvailable() const { return !FPairs.isEmpty() || FShaped; }
  int ValueOf(char16_t first, char16_t next) const {
    if (first >= kLatin || next >= kLatin) return LookUp(first, next);
    if (FLatin.empty()) return 0;
    int16_t& known = FLatin[first * kLatin + next];
    if (known == kUnknown) known = static_cast<int16_t>(LookUp(first, next));
    return known;
  }

 private:
  static constexpr size_t kLatin = 128;
  static constexpr int16_t kUnknown = std::numeric_limits<int16_t>::min();

  int LookUp(char16_t first, char16_t next) const;
  int ShapedValueOf(char16_t first, char16_t next) const;

  QFont FFont;  // at the size of the design grid
  QRawFont FDesignFont;
  QHash<uint32_t, int> FPairs;  // from the "kern" table, by glyph indexes
  bool FShaped = false;
  mutable QHash<uint32_t, int> FKnown;  // cached results, by characters
  mutable std::vector<int16_t> FLatin;  // values of all pairs of ASCII characters
};

}  // namespace orv
