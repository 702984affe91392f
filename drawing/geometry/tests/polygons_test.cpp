#include "drawing/geometry/polygons.h"

#include <gtest/gtest.h>

namespace orv::TZWDeUtils {
namespace {

TEST(Polygons, KnowWhatLiesInside) {
  // A "C" that opens to the right.
  const TDPointArray c{{0, 0}, {10, 0}, {10, 3}, {3, 3}, {3, 7}, {10, 7}, {10, 10}, {0, 10}};
  EXPECT_TRUE(PtInPolygon(c, {1, 5}));
  EXPECT_TRUE(PtInPolygon(c, {9, 8}));
  EXPECT_FALSE(PtInPolygon(c, {6, 5}));
  EXPECT_FALSE(PtInPolygon({}, {0, 0}));

  EXPECT_TRUE(PtInEllipse({10, 5}, {0, 0, 10, 10}));
  EXPECT_FALSE(PtInEllipse({9, 9}, {0, 0, 10, 10}));
  EXPECT_FALSE(PtInEllipse({0, 0}, {0, 0, 0, 10}));
  EXPECT_EQ(Rect(c), TRectF(0, 0, 10, 10));
}

TEST(Polygons, ConvertAllTheirPoints) {
  const TDPointArray points{{0.5f, 1.5f}, {-2.6f, 7}};
  const TPointArray whole{{0, 2}, {-3, 7}};
  EXPECT_EQ(DoublesToPoints(points), whole);
  EXPECT_EQ(PointsToDoubles(whole), (TDPointArray{{0, 2}, {-3, 7}}));
  EXPECT_EQ(OffsetPoints(points, 1, -1)[0], TPointF(1.5, 0.5));
  EXPECT_EQ(ToQt(points).size(), 2);
}

TEST(Ellipses, SweepWholeDegrees) {
  struct {
    double Start, End;
    size_t Count;
  } const cases[] = {{30, 30, 361}, {0, 360, 361}, {370, 20, 11}, {90, 0, 91}, {-90, 90, 181}};
  for (const auto& c : cases)
    EXPECT_EQ(GetEllipsePoints({0, 0}, 5, 3, c.Start, c.End).size(), c.Count) << c.Start;

  const TDPointArray whole = GetEllipsePoints({10, 10}, 5, 3, 0, 360);
  EXPECT_EQ(whole.front(), TPointF(15, 10));
  EXPECT_EQ(whole.back(), whole.front());
  EXPECT_NEAR(whole[90].y, 7, 1e-5);
}

TEST(Polylines, LoseThePointsThatDoNotShow) {
  const TDPointArray line{{0, 0}, {5, 0.4f}, {10, 0}, {10, 5}, {10, 10}};
  EXPECT_EQ(PolySimplifyInt2D(1, line), (TDPointArray{{0, 0}, {10, 0}, {10, 10}}));
  EXPECT_EQ(PolySimplifyInt2D(0, line), (TDPointArray{{0, 0}, {5, 0.4f}, {10, 0}, {10, 10}}));
  EXPECT_TRUE(PolySimplifyInt2D(1, TDPointArray{{1, 1}}).empty());
}

}  // namespace
}  // namespace orv::TZWDeUtils
