// A visible line of a text. The shapes of its glyphs and underlines are only created when it is
// painted, because a text may change thousands of times without being painted.
#pragma once

#include "drawing/containers/package.h"
#include "model/objects/layout/line_layout.h"

namespace orv {

// The colours for painting the glyphs of a text.
struct TTextColors {
  TZWDePenRec Pen;
  TZWDeBrushRec Brush;
  bool IsGreyed = false;  // then the colours of the markup do not show

  bool operator==(const TTextColors&) const = default;
};

class ZELOBJECTSDB_EXPORT TzelTextLine : public TZWDePackage {
 public:
  TzelTextLine();

  // The text of the line with its tags.
  QString GetText() const override { return FLayout.Text; }

  // Stores the layout, which is applied when PlaceAt is called.
  void SetLayout(TLineLayout&& layout, float fontHeight);
  // `origin` is the reference point of the layout.
  void PlaceAt(TPointF origin);

  // The y of its base line, in internal units.
  float BaseLine() const { return static_cast<float>(Scaling().Shift.y()); }

  // The dimensions of the line's ink in font units. The descent is negative if the ink extends
  // below the base line.
  int EMSquareMaxDescent() const { return RoundToEven(-FLayout.Box.Bottom); }
  int EMSquareMaxCharHeight() const { return RoundToEven(FLayout.Box.Height()); }
  int EMSquareTextWidth() const { return RoundToEven(FLayout.Box.Width()); }
  float EMSquareWidthHeightRatio() const;

  void SetColors(const TTextColors& colors);

  void MoveBy(float x, float y) override { PlaceAt(FOrigin + TPointF(x, y)); }
  // Returns whether the line, including its text's rotation, touches the rectangle.
  bool InRect(const TRectF& r) const override;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;
  void PaintIn(QPainter& canvas, double x, double y, double zoom, const TRectF& r) override;

  const TPropertyTable& Published() const override;

 protected:
  ~TzelTextLine() override = default;
  float OutlineMargin() const override;

 private:
  TScaling Scaling() const;
  ShapePtr MakeGlyph(const TLineLayout::TPlacedChar& c) const;
  ShapePtr MakeUnderline(TPointF from, TPointF to) const;
  const std::vector<ShapePtr>& Characters();

  TLineLayout FLayout;
  TPointF FOrigin;
  TTextColors FColors;
  float FUnderlineWidth = 0;          // in millimetres
  std::vector<ShapePtr> FCharacters;  // empty if they have not been created yet
};

}  // namespace orv
