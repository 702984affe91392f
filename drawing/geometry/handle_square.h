// Hit tests of points and handles, each of which is hit within a square around it.
#pragma once

#include "drawing/geometry/convert.h"

namespace orv {

inline TRectF SquareAround(TPointF center, float side) {
  return TRectF::At(center).Grown(side / 2);
}

// Whether `p` hits the handle: exactly, or within a square whose sides are `fuzz` long. The handle
// counts as rounded to whole units.
inline bool IsHandleAt(TPointF handle, TPointF p, float fuzz) {
  const TPointF center(TZWDeUtils::Point(handle));
  return p == center || (fuzz > 0 && SquareAround(center, fuzz).Contains(p));
}

}  // namespace orv
