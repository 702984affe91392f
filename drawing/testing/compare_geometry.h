// Prints points in test messages, and compares points and rectangles with a tolerance for rounding.
#pragma once

#include <gtest/gtest.h>

#include "drawing/geometry/rects.h"

namespace orv {

inline void PrintTo(const TPoint& p, std::ostream* out) {
  *out << p.x << ", " << p.y;
}

namespace testing {

inline void ExpectNear(TPointF a, TPointF b) {
  EXPECT_NEAR(a.x, b.x, 1e-3);
  EXPECT_NEAR(a.y, b.y, 1e-3);
}

inline void ExpectNear(const TRectF& a, const TRectF& b) {
  ExpectNear(a.TopLeft(), b.TopLeft());
  ExpectNear(a.BottomRight(), b.BottomRight());
}

}  // namespace testing
}  // namespace orv
