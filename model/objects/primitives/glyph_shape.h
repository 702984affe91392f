// A shape for a single character of a text. It consists of the closed outlines of the glyph.
#pragma once

#include "drawing/fonts/glyph_outline.h"
#include "model/objects/primitives/plain_shapes.h"
#include "model/objects/primitives/text_points.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TZWDeChar : public TZWDeCustomPolyPolygon {
 public:
  TZWDeChar() { PolyFillMode = TzelPolyFillMode::zelpolyfWinding; }
  // The strokes are in font units, and their y axis points up. Connected strokes become a single
  // outline.
  explicit TZWDeChar(const TZWDeStrokes& strokes);

  // Copies the outlines of another character, and scales and moves them.
  void AssignOutlines(const TZWDeChar& source, const TScaling& scaling);

  // Returns the outlines of the character. A space has none, but it has bounds.
  std::span<const TTextPoints> Polygons() const { return FPolygons; }

  // Every y becomes value - y.
  void MirrorPoints(float value) { Apply({1, -1, {0, value}}); }
  void MoveBy(float x, float y) override { Apply({1, 1, {x, y}}); }
  // A negative length means that this side does not change.
  void Resize(float width, float height) override;
  bool InRect(const TRectF& r) const override;

  // Paints unrounded points: small letters would lose their form on whole dots.
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override;

  const TPropertyTable& Published() const override;

 protected:
  ~TZWDeChar() override = default;

 private:
  void Apply(const TScaling& scaling);

  std::vector<TTextPoints> FPolygons;
};

}  // namespace orv
