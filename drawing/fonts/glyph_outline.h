// The outline of a character as straight strokes, in units of the font's design grid with y
// pointing up.
#pragma once

#include <QRawFont>
#include <QString>
#include <optional>
#include <vector>

#include "drawing/fonts/font_style.h"
#include "drawing/geometry/rects.h"
#include "orvdrawengr_export.h"

namespace orv {

struct TZWDeFontStroke {
  int32_t GlyphNumber = 0;  // the contour, counted from 0 within the character
  TPointF P1;
  TPointF P2;
};

// The strokes of one character. Those of a contour are consecutive, and each starts where the one
// before ends.
class ORVDRAWENGR_EXPORT TZWDeStrokes {
 public:
  std::vector<TZWDeFontStroke> Strokes;
  int32_t CellIncX = 0;  // to the next character
  int32_t CellIncY = 0;
  int32_t BlackBoxX = 0;  // the size of the ink, or of the cell for a character without ink
  int32_t BlackBoxY = 0;
  TPoint GlyphOrigin;  // the top left corner of the ink

  int NumGlyphs() const { return Strokes.empty() ? 0 : Strokes.back().GlyphNumber + 1; }
  // The index of a contour's first stroke and the number of its strokes, -1 for no such contour.
  int StartOfGlyph(int glyphNumber) const;
  int GlyphNumStrokes(int glyphNumber) const;

  // The bounding box of the strokes. A character without strokes gets its cell's width and a third
  // of its height.
  TRectF Bounds() const;
  double CellIncX2() const { return Strokes.empty() ? BlackBoxX : CellIncX; }
};

class ORVDRAWENGR_EXPORT TZWDeTTF {
 public:
  explicit TZWDeTTF(const QString& fontName = QStringLiteral("Swiss 721"), TFontStyles styles = {});

  void SetFont(const QString& name, TFontStyles styles = {});

  // The number of strokes into which each curve is cut, 1 to 100. The longer, cubic curves of
  // Postscript outlines take twice as many.
  int Precision() const { return FPrecision; }
  void SetPrecision(int value);

  // Whether the font has the character. GetCharacterGlyphs gives the font's "missing" glyph for
  // others.
  bool HasCharacter(char32_t character) const { return FDesignFont.supportsCharacter(character); }
  // Returns nullopt when the font has no outlines.
  std::optional<TZWDeStrokes> GetCharacterGlyphs(char32_t character) const;

 private:
  QRawFont FDesignFont;
  int32_t FHeight = 0;
  bool FPostscript = false;
  int FPrecision = 5;
};

}  // namespace orv
