#include "drawing/fonts/glyph_outline.h"

#include <gtest/gtest.h>

namespace orv {
namespace {

TEST(GlyphOutline, ConsistsOfClosedContours) {
  const TZWDeTTF font("Liberation Sans");
  const TZWDeStrokes o = font.GetCharacterGlyphs('O').value();
  EXPECT_EQ(o.NumGlyphs(), 2);
  EXPECT_EQ(o.StartOfGlyph(0), 0);
  EXPECT_EQ(o.GlyphNumStrokes(0), o.StartOfGlyph(1));
  EXPECT_EQ(o.StartOfGlyph(2), -1);
  EXPECT_EQ(o.CellIncX2(), 1593);
  // y counts upwards from the baseline, and the round letter reaches a little below it.
  EXPECT_EQ(o.Bounds(), TRectF(97, -20, 1495, 1430));
  EXPECT_EQ(o.GlyphOrigin, (TPoint{97, 1430}));

  TPointF start = o.Strokes.front().P1;
  for (size_t i = 0; i < o.Strokes.size(); ++i) {
    const bool last =
        i + 1 == o.Strokes.size() || o.Strokes[i + 1].GlyphNumber != o.Strokes[i].GlyphNumber;
    EXPECT_EQ(o.Strokes[i].P2, last ? start : o.Strokes[i + 1].P1);
    if (last && i + 1 < o.Strokes.size()) start = o.Strokes[i + 1].P1;
  }
}

TEST(GlyphOutline, CutsCurvesByThePrecision) {
  TZWDeTTF font("Liberation Sans");
  const auto strokes = [&](int precision) {
    font.SetPrecision(precision);
    return font.GetCharacterGlyphs('O')->Strokes.size();
  };
  const size_t curves = strokes(1);
  EXPECT_EQ(strokes(4), 4 * curves);
  EXPECT_EQ(strokes(0), curves);
  font.SetPrecision(500);
  EXPECT_EQ(font.Precision(), 100);
}

TEST(GlyphOutline, HasNoDotInAZeroThatWouldPrintAsAnEight) {
  const TZWDeTTF font("Liberation Mono");
  EXPECT_EQ(font.GetCharacterGlyphs('0')->NumGlyphs(), 2);
  EXPECT_EQ(font.GetCharacterGlyphs('8')->NumGlyphs(), 3);
}

TEST(GlyphOutline, OfASpaceHasOnlyItsCell) {
  const TZWDeTTF font("Liberation Sans", TFontStyle::fsBold);
  const TZWDeStrokes space = font.GetCharacterGlyphs(' ').value();
  EXPECT_TRUE(space.Strokes.empty());
  EXPECT_EQ(space.CellIncX2(), 569);
  EXPECT_EQ(space.Bounds(), TRectF(0, 0, 569, 2288 / 3.0));
}

}  // namespace
}  // namespace orv
