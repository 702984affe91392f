// Sets the characters of a text side by side and its lines one below the other.
#pragma once

#include "model/objects/layout/line_breaker.h"

namespace orv {

// One line in the font's units. y points down from the base line.
struct TLineLayout {
  struct TPlacedChar {
    const TGlyph* Glyph;
    TColor Color;
    double X;
  };

  QString Text;                    // with its tags
  std::vector<TPlacedChar> Chars;  // from left to right
  std::vector<std::pair<TPointF, TPointF>> Underlines;
  TRectF Box;  // around the ink, the spaces and the underlines
  // Converts the font's units to internal ones, counted from the text's reference point.
  TScaling Scaling;
};

// Most texts have one line, which then needs no memory of its own.
using TLineLayouts = QVarLengthArray<TLineLayout, 1>;

// What a text's layout depends on, beside its characters.
struct TTextSetting {
  QString FontName;
  TFontStyles Style;
  float Height = 0;  // of the font's em, in millimetres like the next two
  float Tracking = 0;
  float MaxWidth = 0;    // 0 for any
  double Squeeze = 100;  // in percent, like the next
  float LineSpacing = 0;
  // Which part of each line lies left of the reference point: 0, a half or all.
  double Anchor = 0;
  bool Kerning = true;
  bool DoNotHyphenate = false;
  QString Language;
};

// Lays out a text. The first line stands on the reference point. An empty line holds a space.
ZELOBJECTSDB_EXPORT TLineLayouts LayOutText(const TzelLexer& lexer, const TTextSetting& setting);

}  // namespace orv
