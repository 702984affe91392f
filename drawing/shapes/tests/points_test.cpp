// Tests the points and handles of shapes.
#include <gtest/gtest.h>

#include "drawing/testing/recording_surface.h"
#include "drawing/testing/sample_shapes.h"

namespace orv {
namespace {

using testing::Put;
using testing::TSampleLine;

constexpr TPointF kPoints[] = {{0, 0}, {10, 0}, {10, 10}};

// A line whose points cannot leave the page.
class Limited : public TSampleLine {
 public:
  using TSampleLine::TSampleLine;
  QString Removed;

 protected:
  void PointIsChanging(const TZWDePoint&, float& x, float&) override { x = std::max(x, 0.0f); }
  void PointRemoved(TZWDePoint& point) override { Removed += QString::number(point.x()) + ' '; }
};

class Points : public ::testing::Test {
 protected:
  Points() { Surface.Taken(); }
  testing::TRecordingSurface Surface;
  Limited& Line = Put<Limited>(Surface.Layer(), kPoints);
};

TEST_F(Points, AskTheShapeWhereTheyMayGo) {
  Line.GetPoint(0)->SetPosition(0, 0);
  Line.GetPoint(0)->Setx(-5);
  EXPECT_EQ(Surface.Taken(), "");
  Line.GetPoint(1)->SetPosition(-5, 3);
  EXPECT_EQ(Line.GetPointValue(1), TPointF(0, 3));
  EXPECT_EQ(Surface.Taken(), "start:/6 undo:/6 layer changed: end:/6");
  Line.GetPoint(1)->SetPosition2(-5, 3);
  EXPECT_EQ(Line.GetPointValue(1), TPointF(-5, 3));
  EXPECT_EQ(Surface.Taken(), "layer changed:");
}

TEST_F(Points, MoveBetweenShapes) {
  auto& other = Put<TSampleLine>(Surface.Layer());
  Surface.Taken();
  EXPECT_EQ(other.RemovePoint(Line.GetPoint(0)), nullptr);
  TZWDePoint* const moved = other.InsertPoint(Line.RemovePoint(Line.GetPoint(1)));
  EXPECT_EQ(Surface.Taken().count("undo:/6"), 2);
  EXPECT_EQ(moved->GetOwner(), &other);
  EXPECT_EQ(moved->Index(), 0);
  EXPECT_EQ(Line.GetPointCount(), 2);

  EXPECT_TRUE(other.Insert(1, std::make_unique<TZWDePoint>(TPointF(1, 1))));
  EXPECT_TRUE(other.Insert(0, std::make_unique<TZWDePoint>(TPointF(2, 2))));
  EXPECT_FALSE(other.Insert(4, std::make_unique<TZWDePoint>()));
  EXPECT_EQ(other.GetPointArray(), (TDPointArray{{2, 2}, {10, 0}, {1, 1}}));
}

TEST_F(Points, AreNoLongerSelectedWhenTheyAreGone) {
  Line.SelectAll();
  Line.Delete(0);
  EXPECT_EQ(Line.SelectionCount(), 2);
  EXPECT_TRUE(Line.IsSelected(1));
  Line.ClearPoints();
  EXPECT_EQ(Line.SelectionCount(), 0);
  EXPECT_EQ(Line.Removed, "0 10 10 ");
}

TEST_F(Points, AreSelectedByTheirShapeOnly) {
  auto& other = Put<TSampleLine>(Surface.Layer(), kPoints);
  Line.Select(other.GetPoint(0));
  EXPECT_EQ(Line.SelectionCount(), 0);
  Line.Select(Line.GetPoint(0));
  Surface.Taken();
  Line.Select(Line.GetPoint(0));
  EXPECT_EQ(Surface.Taken(), "");
  Line.AddSelection(Line.GetPoint(2));
  EXPECT_TRUE(Line.IsSelected(0) && Line.IsSelected(2) && !Line.IsSelected(1));
  Line.SetLocked(true);
  EXPECT_FALSE(Line.IsSelected(0));
}

TEST_F(Points, HaveHandles) {
  TZWDePoint& point = *Line.GetPoint(2);
  Surface.Taken();
  point.SetControl_1(std::make_unique<TZWDePointControl>(TPointF(-5, 0.2)));
  EXPECT_EQ(Surface.Taken(), "start:/6 undo:/6 layer changed: end:/6");
  point.SetControl_2(std::make_unique<TZWDePointControl>(TPointF(5, 0)));
  // A replaced curve handle is deleted.
  point.SetControl_1(std::make_unique<TZWDePointControl>(TPointF(-6, 0.2)));
  EXPECT_EQ(point.ControlAt({4, 10}, 0), 0);
  EXPECT_EQ(point.ControlAt({4, 10.2}, 0), -1);
  EXPECT_EQ(point.ControlAt({14, 11}, 3), 1);
  Surface.Taken();
  point.Control_2()->Setx(6);
  EXPECT_EQ(Surface.Taken(), "layer changed:");
  EXPECT_TRUE(point.RemoveControl(point.Control_1()));
  EXPECT_FALSE(point.Control_1());
  EXPECT_FALSE(point.RemoveControl(Line.GetPoint(0)->Control_1()));
}

TEST_F(Points, StandBesideFreeHandles) {
  Line.InsertControl(std::make_unique<TZWDeControl>(TPointF(20, 20)));
  TZWDeControl* const top = Line.InsertControl(std::make_unique<TZWDeControl>(TPointF(21, 20)));
  EXPECT_EQ(Line.ControlAt({20, 20}, 4), 1);
  EXPECT_EQ(Line.ControlAt({20, 20}, 0), 0);
  Surface.Taken();
  top->SetPosition(30, 30);
  EXPECT_EQ(Surface.Taken(), "start:/6 undo:/6 layer changed: end:/6");
  Line.RemoveControl(Line.GetControl(0));
  EXPECT_EQ(top->Index(), 0);
  EXPECT_EQ(Line.GetBounds(), TRectF(0, 0, 10, 10));
}

}  // namespace
}  // namespace orv
