// One character of a text as a shape: the closed outlines of its glyph.
#pragma once

#include "drawing/fonts/glyph_outline.h"
#include "model/objects/primitives/plain_shapes.h"
#include "model/objects/primitives/text_points.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TZWDeChar : public TZWDeCustomPolyPolygon {
 public:
  TZWDeChar() { PolyFillMode = TzelPolyFillMode::zelpolyfWinding; }
  // Takes strokes in the font's units, with y pointing up. Strokes that meet form one outline.
  explicit TZWDeChar(const TZWDeStrokes& strokes);

  // Copies the outlines of another character, and scales and moves them.
  void AssignOutlines(const TZWDeChar& source, const TScaling& scaling);

  // The outlines of the character. A space has none, but it has bounds.
  std::span<const TTextPoints> Polygons() const { return FPolygons; }

  // Every y becomes value - y.
  void MirrorPoints(float value) { Apply({1, -1, {0, value}}); }
  void MoveBy(float x, float y) override { Apply({1, 1, {x, y}}); }
  // A negative length stays as it is.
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
