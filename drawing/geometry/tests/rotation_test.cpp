#include "drawing/geometry/rotation.h"

#include <gtest/gtest.h>

#include "drawing/geometry/angles.h"
#include "drawing/testing/compare_geometry.h"

namespace orv::TZWDeUtils {
namespace {

using testing::ExpectNear;

TEST(Rotation, TurnsCounterClockwiseOnTheScreen) {
  ExpectNear(RotatePoint({10, 0}, 90, {0, 0}), {0, -10});
  ExpectNear(RotatePoint({13, 5}, 45, {3, 5}), {10.0710678, -2.0710678});
  EXPECT_EQ(RotatePoint({0.1f, 7}, 0, {5, 5}), TPointF(0.1f, 7));
  EXPECT_EQ(RotatePolygon(TPointArray{{10, 0}, {0, 10}}, 90, {0, 0}),
            (TPointArray{{0, -10}, {10, 0}}));
  ExpectNear(RotatePointToScreen({10, 0}, 90, {0, 0}), {-10, 0});
}

TEST(Rotation, GivesTheBoxOfATurnedSquare) {
  const TRectF square(0, 0, 10, 10);
  const TRectF box = RotateRect2(square, 45, square.Center());
  EXPECT_NEAR(box.Width(), 14.142136, 1e-4);
  EXPECT_NEAR(box.Height(), 14.142136, 1e-4);
  // RotateRect turns only two opposite corners, which makes this rectangle flat.
  EXPECT_NEAR(RotateRect(square, 45).Height(), 0, 1e-4);
  EXPECT_EQ(RotatedSize(QSize(100, 50), 90), QSize(50, 100));
  EXPECT_EQ(RotationPt(square, TZWDeRotationCenter::zwdroPtBottomRight), TPointF(10, 10));
}

TEST(Angles, GrowCounterClockwiseFromTheRight) {
  struct {
    TPointF Point;
    double Angle;
  } const cases[] = {{{0, 0}, 0},    {{1, 0}, 0},   {{1, -1}, 45}, {{0, -1}, 90},
                     {{-1, 0}, 180}, {{0, 1}, 270}, {{1, 1}, 315}};
  for (const auto& c : cases) {
    EXPECT_DOUBLE_EQ(AngleOfPoint(c.Point), c.Angle);
    if (c.Point != TPointF()) {
      ExpectNear(PointOnLine({0, 0}, c.Angle, std::hypot(c.Point.x, c.Point.y)), c.Point);
    }
  }
  EXPECT_EQ(AngleOfPoints({5, 5}, {5, 4}), 90);
  EXPECT_EQ(Quadrant(89.9), TZWDeSizeRotation::zwsrNorthEast);
  EXPECT_EQ(Quadrant(180), TZWDeSizeRotation::zwsrSouthWest);
  EXPECT_EQ(Quadrant(-1), TZWDeSizeRotation::zwsrSouthEast);
}

}  // namespace
}  // namespace orv::TZWDeUtils
