// Points and handles are hit in a square around them.
#pragma once

#include "drawing/geometry/convert.h"

namespace orv {

inline TRectF SquareAround(TPointF center, float side) {
  return TRectF::At(center).Grown(side / 2);
}

// Exactly there, or with a fuzz in the square of that side. Handles lie on whole units.
inline bool IsHandleAt(TPointF handle, TPointF p, float fuzz) {
  const TPointF center(TZWDeUtils::Point(handle));
  return p == center || (fuzz > 0 && SquareAround(center, fuzz).Contains(p));
}

}  // namespace orv
