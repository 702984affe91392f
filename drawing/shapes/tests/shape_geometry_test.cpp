// Tests the bounds of shapes, and which part of a shape is at a point.
#include <gtest/gtest.h>

#include "drawing/testing/compare_geometry.h"
#include "drawing/testing/recording_surface.h"
#include "drawing/testing/sample_shapes.h"

namespace orv {
namespace {

using testing::ExpectNear;
using testing::Put;
using testing::TSampleBox;
using testing::TSampleLine;

class ShapeGeometry : public ::testing::Test {
 protected:
  ShapeGeometry() { Surface.Taken(); }

  testing::TRecordingSurface Surface;
  TSampleBox& Box = Put<TSampleBox>(Surface.Layer(), TRectF(100, 100, 140, 120));
};

TEST_F(ShapeGeometry, OneMoveIsOneActionAndOneChange) {
  Box.MoveBy(0, 0);
  Box.Resize(-1, 20);
  Box.SetBounds(100, 100, 40, 20);
  Box.SetLeft(Box.GetLeft());
  EXPECT_EQ(Surface.Taken(), "");
  const std::function<void()> moves[] = {
      [&] { Box.MoveBy(1, 2); },
      [&] { Box.Resize(-1, 30); },
      [&] { Box.SetBounds(TRectF(60, 50, 10, 20)); },
  };
  for (const auto& move : moves) {
    move();
    EXPECT_EQ(Surface.Taken(), "start:/6 layer changed: end:/6");
  }
  EXPECT_EQ(Box.GetBounds(), TRectF(10, 20, 60, 50));
  Box.SetRight(10);
  EXPECT_NEAR(Box.GetBounds().Right, 10 * CoordsPixelsPerMMConvertValue, 1e-4);
  EXPECT_EQ(Surface.Taken(),
            "start:/0/Right undo:/0/Right start:/6 end:/6 end:/0/Right layer changed:");
}

TEST_F(ShapeGeometry, EdgesMayLieOutsideThePen) {
  struct Outlined : TSampleBox {
    using TSampleBox::TSampleBox;
    float GetLeft() const override { return TSampleBox::GetLeft() - 1; }
    void SetLeft(float mm) override { TSampleBox::SetLeft(mm + 1); }
  };
  auto& box = Put<Outlined>(Surface.Layer(), TRectF(0, 0, 10, 10));
  box.SetLeft(-2);
  EXPECT_NEAR(box.GetLeft(), -2, 1e-4);
}

TEST_F(ShapeGeometry, TakesNegativeLengths) {
  Box.SetBounds(100, 100, -10, -10);
  EXPECT_EQ(Box.GetBounds(), TRectF(90, 110, 100, 120));
}

TEST_F(ShapeGeometry, ScalesOnlyWhatHasALength) {
  constexpr TPointF kUpright[] = {{5, 0}, {5, 10}};
  auto& line = Put<TSampleLine>(Surface.Layer(), kUpright);
  line.Resize(20, 20);
  EXPECT_EQ(line.GetBounds(), TRectF(5, 0, 5, 20));
}

TEST_F(ShapeGeometry, KeepsItsRotationWithinATurn) {
  const struct {
    float Set;
    float Kept;
  } cases[] = {{-90, 270}, {725.456f, 5.46f}, {360, 0}, {-0.004f, 0}, {1e30f, -1}};
  for (const auto& c : cases) {
    Box.SetRotation(c.Set);
    if (c.Kept >= 0) {
      EXPECT_EQ(Box.Rotation(), c.Kept);
    }
    EXPECT_TRUE(Box.Rotation() >= 0 && Box.Rotation() < 360);
  }
}

TEST_F(ShapeGeometry, IsPlacedByItsTurnedBox) {
  Box.SetRotation(90);
  ExpectNear(Box.GetRotatedBounds(), {110, 90, 130, 130});
  Box.SetPosition(TZWDeShapeRefPos::zwrpMidMid, 50, 60);
  ExpectNear(Box.GetRotatedBounds(), {40, 40, 60, 80});
  Box.SetPosition(TZWDeShapeRefPos::zwrpBottomLeft, 10, 80);
  ExpectNear(Box.GetRotatedBounds(), {10, 40, 30, 80});
  Surface.Taken();
  Box.SetMMPosition(TZWDeShapeRefPos::zwrpTopRight, 20, 5);
  EXPECT_NEAR(Box.GetRotatedBounds().Right / CoordsPixelsPerMMConvertValue, 20, 1e-4);
  EXPECT_TRUE(Surface.Taken().startsWith("start:/6/Position undo:/6/Position"));
}

TEST_F(ShapeGeometry, TurnsAboutAPointOfThePage) {
  Box.RotateAroundPoint(90, {0, 0}, {5, 0});
  EXPECT_EQ(Box.Rotation(), 90);
  ExpectNear(Box.GetGravityCenter(), {115, -120});
}

TEST_F(ShapeGeometry, ComesBackToItsReferencePoint) {
  Box.UpdateRefPoint();
  Box.PositionPush();
  Box.MoveBy(7, 7);
  Box.UpdateRefPoint();
  Box.PositionPop();
  EXPECT_EQ(Box.GetBounds(), TRectF(100, 100, 140, 120));
}

TEST_F(ShapeGeometry, IsHitInsideOnlyWhenItIsFilled) {
  Box.Brush().SetStyle(TBrushStyle::bsClear);
  EXPECT_TRUE(Box.PointOnShape({101, 110}, 2, false));
  EXPECT_FALSE(Box.PointOnShape({120, 110}, 2, false));
  Box.SetRotation(90);
  EXPECT_TRUE(Box.PointOnShape({120, 91}, 2, false));
  EXPECT_FALSE(Box.PointOnShape({120, 101}, 2, false));
  Box.SetRotation(0);
  Box.Brush().SetStyle(TBrushStyle::bsSolid);
  EXPECT_TRUE(Box.PointOnShape({120, 110}, 2, false));
  EXPECT_TRUE(Box.PointOnShape({138, 101}, 0, false));
  Box.SetRotation(90);
  EXPECT_FALSE(Box.PointOnShape({138, 101}, 0, false));
  EXPECT_TRUE(Box.PointOnShape({111, 91}, 0, false));
}

TEST_F(ShapeGeometry, TellsWhatWasHit) {
  constexpr TPointF kPoints[] = {{0, 0}, {0, 0}, {50, 0}};
  auto& line = Put<TSampleLine>(Surface.Layer(), kPoints);
  line.SetShapeStyle(line.ShapeStyle() + TZWDeShapeStyle::zwssUsesControls);
  line.InsertControl(std::make_unique<TZWDeControl>(TPointF(50, 0)));
  using enum TZWDeShapePart;
  const struct {
    TPointF At;
    bool Editing;
    TZWDeShapePart Part;
    int Index;
  } cases[] = {
      {{50, 0}, true, zwspControl, 0}, {{0, 0}, true, zwspPoint, 1},
      {{25, 1}, true, zwspShape, -1},  {{50, 0}, false, zwspShape, -1},
      {{25, 9}, true, zwspNone, -1},
  };
  for (const auto& c : cases) {
    const TZWDeShapeHit hit = line.HitTest(c.At, -1, 0, true, c.Editing);
    EXPECT_EQ(hit.Part, c.Part) << c.At.x;
    EXPECT_EQ(hit.PartIndex, c.Index);
  }
}

TEST_F(ShapeGeometry, ShowsHowItsCornersAreDragged) {
  TZWDeHitTest hit{.HitType = TZWDeHitType::zwhtPoint, .PartIndex = 0};
  EXPECT_EQ(Box.GetCursor(hit), Qt::SizeAllCursor);
  hit.State = TZWDeShapeHitState::zwhsSelected;
  EXPECT_EQ(Box.GetCursor(hit), Qt::SizeFDiagCursor);
  Box.SetRotation(90);
  EXPECT_EQ(Box.GetCursor(hit), Qt::SizeBDiagCursor);
  hit.PartIndex = 3;
  EXPECT_EQ(Box.GetCursor(hit), Qt::SizeFDiagCursor);
}

}  // namespace
}  // namespace orv
