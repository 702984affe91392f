#include "drawing/fonts/font_tables.h"

#include <QRawFont>
#include <algorithm>

#include "drawing/geometry/rounding.h"

namespace orv {

FontTable::FontTable(const QRawFont& font, const char* tag) : FBytes(font.fontTable(tag)) {}

FontMeasures MeasuresOf(const QRawFont& font) {
  FontMeasures measures;
  const int em = RoundToEven(font.unitsPerEm());
  if (!font.isValid() || em <= 0) return measures;
  measures.EmSquare = em;

  const FontTable hhea(font, "hhea");
  if (hhea.IsEmpty()) {
    // A Type 1 font has no tables, and its outlines are cubic curves.
    measures.Ascent = RoundToEven(font.ascent());
    measures.Descent = RoundToEven(font.descent());
    measures.ExternalLeading = RoundToEven(font.leading());
    measures.AveCharWidth = RoundToEven(font.averageCharWidth());
    measures.MaxCharWidth = RoundToEven(font.maxCharWidth());
    measures.Weight = font.weight();
    measures.HasOutlines = measures.Postscript = true;
    return measures;
  }
  const int lineAscent = hhea.Signed(4);
  const int lineDescent = -hhea.Signed(6);
  const int lineGap = hhea.Signed(8);
  measures.MaxCharWidth = hhea.Word(10);

  const FontTable os2(font, "OS/2");
  measures.AveCharWidth = os2.Signed(2);
  measures.Weight = os2.Word(4);
  measures.Ascent = os2.Word(74);
  measures.Descent = os2.Word(76);
  if (measures.Ascent + measures.Descent == 0) {
    measures.Ascent = lineAscent;
    measures.Descent = lineDescent;
  }
  // The part of the line gap that the height of the cells does not include already.
  measures.ExternalLeading =
      std::max(0, lineGap - (measures.Ascent + measures.Descent - lineAscent - lineDescent));

  const FontTable post(font, "post");
  measures.ItalicAngle =
      RoundToEven(TZWDeUtils::FixToFloat(static_cast<int32_t>(post.Long(4))) * 10);
  measures.FixedPitch = post.Long(12) != 0;
  // This checks small tables, since those with the outlines may have many megabytes.
  constexpr uint32_t kWithoutQuadraticCurves = 0x5000;
  measures.Postscript = FontTable(font, "maxp").Long(0) == kWithoutQuadraticCurves;
  measures.HasOutlines = measures.Postscript || !FontTable(font, "loca").IsEmpty();
  return measures;
}

}  // namespace orv
