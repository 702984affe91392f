// One line of a text as it shows: its glyphs, and behind them in the list its underlines.
#pragma once

#include "drawing/containers/package.h"
#include "model/objects/layout/line_layout.h"

namespace orv {

// What a text draws its glyphs with.
struct TTextColors {
  TZWDePenRec Pen;
  TZWDeBrushRec Brush;
  bool IsGreyed = false;  // then the colours of the markup give way too

  bool operator==(const TTextColors&) const = default;
};

class ZELOBJECTSDB_EXPORT TzelTextLine : public TZWDePackage {
 public:
  // Its text becomes the layout's, with the tags. It shows nothing before it is placed.
  TzelTextLine(TLineLayout layout, float fontHeight);

  // `origin` is the point from which the layout counts.
  void PlaceAt(TPointF origin);

  // The y of its base line, in internal units.
  float BaseLine() const { return FBaseLine; }

  // Of the ink, in the font's units. The descent is negative where it reaches below the base line.
  int EMSquareMaxDescent() const { return RoundToEven(-FLayout.Box.Bottom); }
  int EMSquareMaxCharHeight() const { return RoundToEven(FLayout.Box.Height()); }
  int EMSquareTextWidth() const { return RoundToEven(FLayout.Box.Width()); }
  float EMSquareWidthHeightRatio() const;

  void SetColors(const TTextColors& colors);

  void MoveBy(float x, float y) override;
  // As the text is turned.
  bool InRect(const TRectF& r) const override;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

  const TPropertyTable& Published() const override;

 protected:
  ~TzelTextLine() override = default;

 private:
  TLineLayout FLayout;
  float FBaseLine = 0;
  float FUnderlineWidth;  // in millimetres
};

}  // namespace orv
