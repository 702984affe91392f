#include "drawing/fonts/font_kerning.h"

#include <QFontMetricsF>

#include "drawing/fonts/font_tables.h"
#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

constexpr uint32_t PairOf(uint32_t first, uint32_t next) {
  return first << 16 | (next & 0xFFFF);
}

QString TextOf(char16_t first, char16_t next) {
  const char16_t characters[] = {first, next};
  return QString::fromUtf16(characters, 2);
}

// Reads the horizontal pairs from the "kern" table. Only subtables of format 0 are supported.
QHash<uint32_t, int> ReadPairs(const FontTable& kern) {
  constexpr int kHorizontal = 1;
  constexpr int kDirectionBits = 7;  // horizontal, minimum values, and across the line
  QHash<uint32_t, int> pairs;
  if (kern.Word(0) != 0) return pairs;
  qsizetype at = 4;
  for (int left = kern.Word(2); left > 0 && at + 14 <= kern.Size(); --left) {
    const int length = kern.Word(at + 2);
    const int coverage = kern.Word(at + 4);
    if (coverage >> 8 == 0 && (coverage & kDirectionBits) == kHorizontal) {
      qsizetype pair = at + 14;
      for (int n = kern.Word(at + 6); n > 0 && pair + 6 <= kern.Size(); --n, pair += 6)
        pairs[PairOf(kern.Word(pair), kern.Word(pair + 2))] += kern.Signed(pair + 4);
    }
    at += std::max(length, 6);
  }
  return pairs;
}

// Returns whether the font's positioning table contains rules for kerning.
bool HasKerningRules(const FontTable& gpos) {
  constexpr uint32_t kKern = 0x6B65726E;
  const qsizetype features = gpos.Word(6);
  const int count = gpos.Word(features);
  for (int i = 0; i < count; ++i) {
    if (gpos.Long(features + 2 + i * 6) == kKern) return true;
  }
  return false;
}

}  // namespace

FontKerning::FontKerning(const QFont& font, const QRawFont& designFont)
    : FFont(font),
      FDesignFont(designFont),
      FPairs(ReadPairs(FontTable(designFont, "kern"))),
      FShaped(FPairs.isEmpty() && HasKerningRules(FontTable(designFont, "GPOS"))) {
  FFont.setPixelSize(std::max(1, RoundToEven(designFont.pixelSize())));
  if (IsAvailable()) FLatin.assign(kLatin * kLatin, kUnknown);
}

int FontKerning::LookUp(char16_t first, char16_t next) const {
  if (next == 0 || !IsAvailable()) return 0;
  const uint32_t pair = PairOf(first, next);
  if (const auto known = FKnown.constFind(pair); known != FKnown.cend()) return *known;
  int value = 0;
  if (FShaped) {
    value = ShapedValueOf(first, next);
  } else {
    const QList<quint32> glyphs = FDesignFont.glyphIndexesForString(TextOf(first, next));
    if (glyphs.size() == 2) value = FPairs.value(PairOf(glyphs[0], glyphs[1]));
  }
  return FKnown[pair] = value;
}

int FontKerning::ShapedValueOf(char16_t first, char16_t next) const {
  const QString text = TextOf(first, next);
  QFont unkerned = FFont;
  unkerned.setKerning(false);
  return RoundToEven(QFontMetricsF(FFont).horizontalAdvance(text) -
                     QFontMetricsF(unkerned).horizontalAdvance(text));
}

}  // namespace orv
