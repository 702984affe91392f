#include "model/objects/boxes/rectangle.h"

#include <gtest/gtest.h>

#include "drawing/testing/compare_geometry.h"
#include "model/objects/boxes/arc.h"
#include "model/objects/testing/rendering.h"
#include "model/testing/document_fixture.h"

namespace orv {
namespace {

using namespace testing;

template <typename T>
auto Box(TRectF r) {
  auto shape = MakeShape<T>();
  shape->SetBounds(r);
  return shape;
}

// Moves a point of the shape as a drag in the editor does.
void Drag(TZWDeShapeBase& shape, int index, TPointF move) {
  TZWDePoint& point = *shape.GetPoint(index);
  point.dx = move.x;
  point.dy = move.y;
  point.SetValue(point.GetValue() + move);
}

TEST(Boxes, FollowTheHandleThatIsDragged) {
  const struct {
    bool IsCircle;
    float Rotation;
    int Handle;
    TPointF Move;
    TRectF Bounds;
  } cases[] = {
      {false, 0, 0, {5, 7}, {105, 107, 200, 200}},
      {false, 0, 0, {130, 0}, {200, 100, 230, 200}},
      {false, 0, 5, {10, 33}, {100, 100, 210, 200}},
      {false, 0, 6, {33, 10}, {100, 100, 200, 210}},
      {false, 90, 0, {5, 7}, {93, 105, 200, 200}},
      {false, 180, 4, {0, 10}, {100, 90, 200, 200}},
      {false, 30, 5, {8.66025, -5}, {100, 100, 210, 200}},
      {true, 0, 5, {10, 0}, {100, 100, 210, 210}},
      {true, 0, 4, {0, 10}, {100, 110, 190, 200}},
      {true, 0, 7, {-10, 0}, {90, 100, 200, 210}},
      {true, 0, 6, {0, -150}, {100, 100, 100, 100}},
      {true, 0, 0, {130, 80}, {200, 170, 230, 200}},
  };
  for (const auto& [isCircle, rotation, handle, move, bounds] : cases) {
    SCOPED_TRACE(std::to_string(handle) + " at " + std::to_string(rotation));
    const TRectF start(100, 100, 200, 200);
    const ShapePtr shape = isCircle ? ShapePtr(Box<TzelCircle>(start)) : Box<TzelRectangle>(start);
    shape->SetRotation(rotation);
    Drag(*shape, handle, move);
    for (int i = 0; i < box::kPointCount; ++i)
      ExpectNear(shape->GetPointValue(i), box::PointOf(bounds, i));
  }
}

TEST(Boxes, AreHitOnTheirOutlineUnlessTheyAreFilled) {
  const auto hits = [](const TZWDeShapeBase& shape) {
    std::string found;
    for (const TPointF p : {TPointF(100, 50), TPointF(151, 50), TPointF(100, -1), TPointF(51, 26)})
      found += shape.PointOnShape(p, 2, false) ? 'x' : '.';
    return found;
  };
  const auto rectangle = Box<TzelRectangle>({50, 25, 150, 75});
  const auto ellipse = Box<TzelEllipse>({50, 25, 150, 75});
  EXPECT_EQ(hits(*rectangle), ".x.x");
  EXPECT_EQ(hits(*ellipse), "xx..");
  rectangle->Brush().SetStyle(TBrushStyle::bsCross);
  ellipse->Brush().SetStyle(TBrushStyle::bsClear);
  rectangle->SetRotation(90);
  ellipse->SetRotation(90);
  EXPECT_EQ(hits(*rectangle), "x.x.");
  EXPECT_EQ(hits(*ellipse), "..x.");
}

TEST(Rectangle, MeasuresTheOutsideOfItsPenAsItPaints) {
  const auto rectangle = Box<TzelRectangle>({0, 0, 100, 50});
  rectangle->GetVerticalPen().SetWidth(1);
  rectangle->SetLeft(2);
  rectangle->SetTop(3);
  rectangle->SetWidth(20);
  rectangle->SetHeight(10);
  EXPECT_NEAR(rectangle->GetRight(), 22, 1e-4);
  const TRendering twelveDots{.Zoom = 12 / CoordsPixelsPerMMConvertValue};
  const QImage image = Render(*rectangle, twelveDots);
  EXPECT_EQ(InkBox(image), QRect(24, 36, 240, 120));
  EXPECT_TRUE(IsInked(image, 24, 36));
  EXPECT_FALSE(IsInked(image, 36, 48));

  rectangle->SetRoundedRadius(2);
  rectangle->SetRoundedRadius(-1);
  EXPECT_FALSE(IsInked(Render(*rectangle, twelveDots), 28, 40));
  EXPECT_TRUE(XmlOf(*rectangle).contains("<Radius>2</Radius></Rect><Pen2>"));
}

TEST(Rectangle, KeepsItsPointsAndItsEdgesInOrder) {
  const auto rectangle = Box<TzelRectangle>({10, 10, 50, 50});
  EXPECT_EQ(rectangle->Add(1, 1), nullptr);
  rectangle->Delete(0);
  rectangle->Resize(-5, 10);
  EXPECT_EQ(rectangle->GetPointCount(), 8);
  ExpectNear(rectangle->GetBounds(), {10, 10, 10, 20});
  rectangle->LoadFromXML(TParsed("<o><Rect><Left>25.4</Left><Right>3</Right></Rect></o>"), true);
  ExpectNear(rectangle->GetBounds(), {96, 0, 96, 0});
}

TEST(Ellipse, IsFilledByAnyBrushButAWhiteOne) {
  const auto circle = MakeShape<TzelCircle>();
  circle->Resize(50, 80);
  ExpectNear(circle->GetBounds(), {0, 0, 80, 80});
  circle->SetInvisible(true);
  EXPECT_FALSE(IsInked(Render(*circle), 40, 40));
  circle->Brush().SetColor(clRed);
  EXPECT_EQ(Render(*circle).pixelColor(40, 40), ToQColor(clSilver));
  EXPECT_FALSE(IsInked(Render(*circle), 5, 5));
}

TEST(Arc, RunsCounterClockwiseBetweenItsHandles) {
  const auto arc = Box<TzelArc>({20, 40, 220, 140});
  ExpectNear(arc->ArcBounds(), {120, 40, 220, 90});
  EXPECT_EQ(arc->HitTest({120, 40}, 2, 6, true, true).PartIndex, 1);

  // Drags the handle towards the bottom right corner of the frame; it lands on the curve.
  arc->Control1()->SetValue({200, 100});
  EXPECT_EQ(arc->GetStartAngle(), 315);
  ExpectNear(arc->Control1()->GetValue(), {170.711, 85.355});
  EXPECT_TRUE(arc->PointOnShape({220, 90}, 1, false));
  EXPECT_FALSE(arc->PointOnShape({20, 90}, 1, false));

  arc->Brush().SetColor(clBlack);
  const TRectF nearCenter(119, 80, 124, 85);
  for (const auto& [style, rim, center] : {std::tuple{TzelArcStyle::zelasArc, false, false},
                                           {TzelArcStyle::zelasChord, true, false},
                                           {TzelArcStyle::zelasPie, true, true}}) {
    arc->SetStyle(style);
    EXPECT_EQ(IsInked(Render(*arc), 200, 80), rim);
    EXPECT_EQ(IsInked(Render(*arc), 123, 83), center);
    EXPECT_EQ(arc->InRect(nearCenter), center);
  }
  arc->SetEndAngle(315 + 720);
  ExpectNear(arc->ArcBounds(), arc->GetBounds());
}

TEST(Arc, TurnsItsFrameAndItsAngles) {
  const auto arc = Box<TzelArc>({0, 50, 200, 150});
  arc->SetRotation(270);
  ExpectNear(arc->GetBounds(), {50, 0, 150, 200});
  EXPECT_EQ(std::tuple(arc->GetStartAngle(), arc->GetEndAngle(), arc->Rotation()),
            std::tuple(270, 0, 0));
  arc->SetBounds(0, 0, 100, 100);
  arc->SetRotation(45);
  ExpectNear(arc->GetBounds(), {0, 0, 100, 100});
}

}  // namespace
}  // namespace orv
