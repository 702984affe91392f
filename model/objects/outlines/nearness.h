// Compares lengths in internal units, ignoring the rounding errors of single precision.
#pragma once

#include <cmath>

#include "drawing/geometry/rects.h"

namespace orv {

inline bool IsNear(float a, float b) {
  return std::abs(a - b) < 0.005f;
}

inline bool IsNear(TPointF a, TPointF b) {
  return IsNear(a.x, b.x) && IsNear(a.y, b.y);
}

inline bool IsNear(const TRectF& a, const TRectF& b) {
  return IsNear(a.TopLeft(), b.TopLeft()) && IsNear(a.BottomRight(), b.BottomRight());
}

}  // namespace orv
