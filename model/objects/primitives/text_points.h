// One closed outline of a glyph, with the box around it.
#pragma once

#include <span>

#include "drawing/geometry/rects.h"
#include "zelobjectsdb_export.h"

namespace orv {

// Scales both axes and then shifts.
struct TScaling {
  double FactorX = 1;
  double FactorY = 1;
  QPointF Shift;

  // Scales the box to that size, from its top left corner. A direction stays as it is when the
  // wanted length is negative or the box is flat there.
  static TScaling ToSize(const TRectF& box, float width, float height);

  TPointF operator()(TPointF p) const {
    return {p.x * FactorX + Shift.x(), p.y * FactorY + Shift.y()};
  }
  TRectF operator()(const TRectF& r) const {
    return TRectF::At((*this)(r.TopLeft())).United((*this)(r.BottomRight()));
  }
};

class ZELOBJECTSDB_EXPORT TTextPoints {
 public:
  std::span<const TPointF> Points() const { return FPoints; }
  // The box around the points; empty without points.
  const TRectF& Bounds() const { return FBounds; }

  void Add(TPointF p);
  void Apply(const TScaling& scaling);

 private:
  TDPointArray FPoints;
  TRectF FBounds;
};

}  // namespace orv
