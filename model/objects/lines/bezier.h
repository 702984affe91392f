// A cubic segment of a curve, and its approximation by straight lines for calculating bounds and
// hit tests.
#pragma once

#include "drawing/geometry/points.h"

namespace orv {

struct TBezier {
  TPointF Start;
  TPointF StartHandle;  // both handles are positions, not offsets
  TPointF EndHandle;
  TPointF End;

  TPointF BezierPoint(double t) const;
  // The ends of the straight pieces, from the start to the end. A bent segment has pieces of less
  // than three internal units, unless it is longer than any label.
  TDPointArray Flattened() const;
};

}  // namespace orv
