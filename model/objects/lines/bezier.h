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
  // The curve as a line of straight pieces: the first point is Start, the last one End. The pieces
  // are shorter than three internal units. A straight segment is a single piece, and curves of more
  // than a metre have longer pieces.
  TDPointArray Flattened() const;
};

}  // namespace orv
