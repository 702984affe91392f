// A closed outline of a glyph with its bounding box.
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

  // Returns the scaling of the box to this size, relative to its top left corner. There is no
  // scaling in a direction in which the new length is negative or the box is flat.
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
