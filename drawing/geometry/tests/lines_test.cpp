#include "drawing/geometry/lines.h"

#include <gtest/gtest.h>

namespace orv::TZWDeUtils {
namespace {

TEST(Lines, KnowWhetherAPointIsNear) {
  struct {
    TPointF P, P1, P2;
    double Fuzz;
    bool Near;
  } const cases[] = {
      {{5, 2}, {0, 0}, {10, 0}, 2, true},   {{5, 2.1f}, {0, 0}, {10, 0}, 2, false},
      {{-1, 0}, {0, 0}, {10, 0}, 2, false}, {{2, 5}, {0, 0}, {0, 10}, 2, true},
      {{5, 5}, {0, 0}, {10, 10}, 0, true},  {{5, 7}, {0, 0}, {10, 10}, 1, false},
      {{5, 7}, {10, 10}, {0, 0}, 2, true},  {{3, 30}, {0, 0}, {10, 100}, 0, true},
      {{5, 5}, {5, 5}, {5, 5}, -1, true},   {{6, 6}, {5, 5}, {5, 5}, 2, false},
  };
  for (const auto& c : cases)
    EXPECT_EQ(NearLine(c.P, c.P1, c.P2, c.Fuzz), c.Near) << c.P.x << ' ' << c.P.y << ' ' << c.Fuzz;
}

TEST(Lines, MeetAsSegmentsAndAsEndlessLines) {
  EXPECT_EQ(DoLinesIntersect({0, 0}, {10, 10}, {0, 10}, {10, 0}), TPointF(5, 5));
  EXPECT_FALSE(DoLinesIntersect({0, 0}, {4, 4}, {0, 10}, {10, 0}));
  EXPECT_EQ(LineIntersect({{0, 0}, {4, 4}}, {{0, 10}, {10, 0}}), TPointF(5, 5));
  EXPECT_EQ(LineIntersect({{3, 0}, {3, 1}}, {{0, 7}, {1, 7}}), TPointF(3, 7));
  EXPECT_FALSE(LineIntersect({{3, 0}, {3, 9}}, {{4, 0}, {4, 9}}));
  EXPECT_EQ(LineIntersect({{0, 0}, {4, 4}}, {{2, 2}, {9, 9}}), TPointF());
  EXPECT_FALSE(LineIntersect({{0, 0}, {4, 4}}, {{5, 5}, {9, 9}}));
}

TEST(Lines, CrossRectanglesThatMayBeFlat) {
  const TRectF r(10, 10, 20, 20);
  EXPECT_TRUE(DoLineIntersectRect({0, 15}, {30, 15}, r));
  EXPECT_TRUE(DoLineIntersectRect({15, 15}, {16, 16}, r));
  EXPECT_FALSE(DoLineIntersectRect({0, 5}, {30, 5}, r));
  EXPECT_TRUE(DoLineIntersectRect({15, 0}, {15, 30}, {10, 10, 20, 10}));
  EXPECT_TRUE(DoLineIntersectRect({0, 15}, {30, 15}, {10, 10, 10, 20}));
  EXPECT_FALSE(DoLineIntersectRect({10, 0}, {10, 30}, {10, 10, 10, 10}));
}

TEST(Lines, ReachToTheNearestEdge) {
  const TRectF page(0, 0, 100, 50);
  EXPECT_EQ(MaxSymmetricLengthInRect({30, 20}, {50, 20}, page), 40.0f);
  EXPECT_EQ(MaxSymmetricLengthInRect({40, 30}, {40, 10}, page), 20.0f);
  EXPECT_EQ(MaxSymmetricLengthInRect({30, 0}, {50, 0}, page), 40.0f);
  EXPECT_FALSE(MaxSymmetricLengthInRect({0, 0}, {1, 1}, {0, 0, 0, 50}));
}

}  // namespace
}  // namespace orv::TZWDeUtils
