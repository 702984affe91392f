// Arranges the characters of a text in lines.
#pragma once

#include "model/objects/layout/line_breaker.h"

namespace orv {

// The layout of a line in font units. The y axis points down from the base line.
struct TLineLayout {
  struct TPlacedChar {
    const TGlyph* Glyph;
    TColor Color;
    double X;
  };

  QString Text;                    // includes the tags
  std::vector<TPlacedChar> Chars;  // from left to right
  std::vector<std::pair<TPointF, TPointF>> Underlines;
  TRectF Box;  // includes the ink, the spaces and the underlines
  // Converts font units to internal units, relative to the reference point of the text.
  TScaling Scaling;
};

// Most texts consist of a single line, for which no memory is allocated.
using TLineLayouts = QVarLengthArray<TLineLayout, 1>;

// The settings of a text that determine its layout.
struct TTextSetting {
  QString FontName;
  TFontStyles Style;
  float Height = 0;  // of the font's em, in millimetres like the next two
  float Tracking = 0;
  float MaxWidth = 0;    // 0 for any
  double Squeeze = 100;  // in percent, like the next
  float LineSpacing = 0;
  // The part of each line that is left of the reference point: 0, 0.5 or 1.
  double Anchor = 0;
  bool Kerning = true;
  bool DoNotHyphenate = false;
  QString Language;
};

// Lays out a text. The first line is at the reference point. An empty line contains a space.
ZELOBJECTSDB_EXPORT TLineLayouts LayOutText(const TzelLexer& lexer, const TTextSetting& setting);

}  // namespace orv
