#include <gtest/gtest.h>

#include "drawing/testing/compare_geometry.h"
#include "model/objects/lines/curve.h"
#include "model/objects/lines/poly_polygon.h"
#include "model/objects/testing/rendering.h"

namespace orv {
namespace {

using namespace testing;
using enum TzelLineShape;

template <typename T>
auto Through(std::initializer_list<TPointF> points) {
  auto shape = MakeShape<T>();
  for (const TPointF p : points) shape->Add(p.x, p.y);
  return shape;
}

// A curve from (50, 100) to (250, 100) that rises up to y = 25.
auto Bow() {
  auto curve = Through<TzelPolyBezier>({{50, 100}, {250, 100}});
  curve->GetPoint(0)->SetControl_2(std::make_unique<TZWDePointControl>(TPointF(20, -100)));
  curve->GetPoint(1)->SetControl_1(std::make_unique<TZWDePointControl>(TPointF(-20, -100)));
  return curve;
}

TEST(PolyLine, EndsAtItsPointsWhateverItsEndsAre) {
  const auto line = Through<TzelPolyLine>({{20, 50}, {20, 50}, {220, 50}});
  line->Pen().SetCPenWidth(10);
  EXPECT_EQ(InkBox(Render(*line)), QRect(20, 45, 200, 10));
  EXPECT_TRUE(IsInked(Render(*line), 20, 45));
  line->SetStartShape(zelLshRounded);
  EXPECT_FALSE(IsInked(Render(*line), 20, 45));

  line->SetEndShape(zelLshArrowed);
  const QImage arrow = Render(*line);
  EXPECT_NEAR(InkBox(arrow).right(), 220, 1);
  EXPECT_NEAR(InkBox(arrow).height(), 26, 1);
  EXPECT_TRUE(IsInked(arrow, 202, 60));
  EXPECT_FALSE(IsInked(arrow, 217, 46));
  EXPECT_TRUE(line->PointOnShape({100, 54}, 0, false));
}

TEST(PolyLine, TakesANewPointOnTheSegmentThatWasHit) {
  const auto line = Through<TzelPolyLine>({{0, 0}, {0, 0}, {100, 0}, {100, 100}});
  EXPECT_EQ(line->ApproxInsert({50, 50}, 2), nullptr);
  EXPECT_FALSE(line->InRect({45, 45, 55, 55}));
  EXPECT_EQ(line->ApproxInsert({100, 50}, 2)->Index(), 3);
  line->SetIsClosed(true);
  EXPECT_TRUE(line->InRect({45, 45, 55, 55}));
  EXPECT_EQ(line->ApproxInsert({50, 50}, 2)->Index(), 5);
}

TEST(Polygon, IsRegularUntilACornerIsDragged) {
  const auto polygon = Through<TzelPolygon>({{0, 0}, {100, 0}, {100, 50}});
  polygon->SetNbSegments(2);
  EXPECT_FALSE(polygon->Regular());
  polygon->SetNbSegments(6);
  ASSERT_EQ(polygon->GetPointCount(), 6);
  ExpectNear(polygon->GetPointValue(1), {75, 68.301});
  polygon->MoveBy(10, 0);
  EXPECT_TRUE(polygon->Regular());
  polygon->SetPointValue(0, {120, 25});
  EXPECT_FALSE(polygon->Regular());

  EXPECT_TRUE(polygon->PointOnShape({60, 25}, 2, false));
  polygon->Brush().SetStyle(TBrushStyle::bsClear);
  EXPECT_FALSE(polygon->PointOnShape({60, 25}, 2, false));
}

TEST(Curve, IsBoundedAndHitWhereItRuns) {
  const auto curve = Bow();
  ExpectNear(curve->GetBounds(), {50, 25, 250, 100});
  EXPECT_NEAR(InkBox(Render(*curve)).top(), 25, 1);
  EXPECT_TRUE(curve->PointOnShape({150, 26}, 2, false));
  EXPECT_FALSE(curve->PointOnShape({150, 100}, 2, false));

  EXPECT_EQ(curve->HitTest({230, 0}, 2, 6, true, true).Part, TZWDeShapePart::zwspNone);
  curve->Select(curve->GetPoint(0));
  const TZWDeShapeHit hit = curve->HitTest({230, 0}, 2, 6, true, true);
  EXPECT_EQ(std::pair(hit.PartIndex, hit.SubIndex), std::pair(1, 0));

  curve->SetIsClosed(true);
  EXPECT_TRUE(curve->PointOnShape({150, 60}, 2, false));
  EXPECT_EQ(curve->ApproxInsert({150, 100}, 2)->Index(), 2);
  EXPECT_EQ(curve->ApproxInsert({150, 25}, 2)->Index(), 1);
}

TEST(Curve, KeepsItsFormWhenItIsSizedAndTurned) {
  const auto curve = Bow();
  curve->SetBounds(0, 0, 400, 75);
  ExpectNear(curve->GetBounds(), {0, 0, 400, 75});
  ExpectNear(curve->GetPoint(0)->Control_2()->GetValue(), {40, -100});
  curve->SetRotation(90);
  ExpectNear(curve->GetBounds(), {162.5, -162.5, 237.5, 237.5});
  EXPECT_EQ(curve->Rotation(), 0);
}

TEST(FreeLine, KeepsThePointsThatShowAtTheZoomOfTheDrawing) {
  for (const auto& [zoom, count] : {std::pair{1.0, 2}, {4.0, 3}}) {
    const auto line = Through<TzelFreeLine>({{0, 0}, {25, 1}, {50, 2}, {75, 1}, {100, 0}});
    line->Refine(zoom);
    EXPECT_EQ(line->GetPointCount(), count);
    EXPECT_EQ(line->GetPointValue(count - 1), TPointF(100, 0));
  }
}

TEST(PolyPolygon, CutsOutWhereItsPolygonsOverlap) {
  const auto figure = MakeShape<TzelPolyPolygon>();
  figure->Add(Through<TzelPolygon>({{10, 10}, {60, 10}, {60, 60}, {10, 60}}));
  figure->Add(Through<TzelPolygon>({{40, 40}, {90, 40}, {90, 90}, {40, 90}}));
  figure->Add(Through<TzelPolyLine>({{10, 90}, {30, 90}}));
  figure->Brush().SetColor(clBlack);
  const auto inked = [&] {
    const QImage image = Render(*figure);
    return std::tuple(IsInked(image, 20, 20), IsInked(image, 50, 50), IsInked(image, 20, 90));
  };
  EXPECT_EQ(inked(), std::tuple(true, false, true));
  figure->SetCombined(false);
  EXPECT_EQ(inked(), std::tuple(false, false, true));
}

}  // namespace
}  // namespace orv
