// Tests how a surface places, zooms and scrolls its page, and what it finds there.
#include <gtest/gtest.h>

#include "drawing/surface/tests/surface_fixture.h"

namespace orv {
namespace {

using testing::Put;
using testing::TSampleBox;
using enum TZWDeScrollbarKind;

class SurfaceView : public SurfaceFixture<> {
 protected:
  TPoint Offset() const { return {Window.HorizontalPos(), Window.VerticalPos()}; }
  bool HasBar(TZWDeScrollbarKind kind) const { return Window.Scrollbar(kind).Visible(); }
  void Wheel(int delta, Qt::KeyboardModifiers keys = {}) {
    QWheelEvent event(QPointF(100, 100), Window.mapToGlobal(QPointF(100, 100)), {}, {0, delta}, {},
                      keys, Qt::NoScrollPhase, false);
    QApplication::sendEvent(&Window, &event);
  }
};

TEST_F(SurfaceView, CentresAPageThatFits) {
  EXPECT_EQ(PageCorner(), TPoint(100, 50));
  EXPECT_FALSE(HasBar(zwdskHorizontal) || HasBar(zwdskVertical));
  Window.SetLayerOffset(-30, -30);
  EXPECT_EQ(Offset(), TPoint(0, 0));
  Window.SetHorizontalPos(50);
  EXPECT_EQ(Offset(), TPoint(0, 0));
  Window.SetIndent(120);
  EXPECT_EQ(PageCorner(), TPoint(120, 120));
}

TEST_F(SurfaceView, HasTheScrollBarsThatThePageNeeds) {
  const struct {
    int Width, Height;
    bool Horizontal, Vertical;
  } cases[] = {{560, 460, false, false}, {561, 400, true, false}, {400, 461, false, true},
               {561, 444, true, true},   {544, 461, true, true},  {543, 461, false, true}};
  for (const auto& c : cases) {
    Window.Layer().SetBounds(c.Width, c.Height);
    EXPECT_EQ(HasBar(zwdskHorizontal), c.Horizontal) << c.Width << 'x' << c.Height;
    EXPECT_EQ(HasBar(zwdskVertical), c.Vertical) << c.Width << 'x' << c.Height;
  }
  Window.Layer().SetBounds(2000, 2000);
  Window.SetLayerOffset(-50, -50);
  Window.SetShowScrollbars(false);
  EXPECT_FALSE(HasBar(zwdskHorizontal) || HasBar(zwdskVertical));
  EXPECT_EQ(Offset(), TPoint(0, 0));
  // The page can be scrolled without scroll bars.
  Window.SetLayerOffset(-50, -50);
  Wheel(-120);
  EXPECT_EQ(Offset(), TPoint(-50, -80));
}

TEST_F(SurfaceView, ScrollsToTheFarEdgeOfThePage) {
  Window.Layer().SetBounds(1000, 900);
  EXPECT_EQ(PageCorner(), TPoint(20, 20));
  Window.SetLayerOffset(-5000, -5000);
  const TRect client = Window.GetClientRect();
  const TRectF page = Window.LayerBounds().Page;
  EXPECT_EQ(page.Right, client.Right - 20);
  EXPECT_EQ(page.Bottom, client.Bottom - 20);
  EXPECT_EQ(Window.Scrollbar(zwdskVertical).Position(), -Window.VerticalPos());
  // When the window grows, the page is scrolled so that no gap appears.
  Window.resize(700, 600);
  EXPECT_EQ(Window.LayerBounds().Page.Right, Window.GetClientRect().Right - 20);
}

// A surface with an area at its top and left that covers the page, as the editor's rulers do.
TEST(RuledSurface, KeepsThePageClearOfItsRulers) {
  class : public TZWDeSurface {
    TRect GetPaintRect() const override {
      const TRect client = GetClientRect();
      return {26, 26, client.Right, client.Bottom};
    }
  } window;
  window.BorderProps().SetBorder(TZWDeBorder::zwdcbNone);
  window.resize(600, 500);
  window.show();
  EXPECT_EQ(window.LayerBounds().Page.TopLeft(), TPointF(26 + 87, 26 + 37));
  window.SetZoom(500);
  EXPECT_EQ(window.LayerBounds().Page.TopLeft(), TPointF(46, 46));
  window.SetLayerOffset(-10000, -10000);
  EXPECT_EQ(window.LayerBounds().Page.Right, window.GetClientRect().Right - 20);
}

TEST_F(SurfaceView, FollowsItsScrollBars) {
  Window.Layer().SetBounds(1000, 900);
  const TRect bar = Window.GetScrollbarRect(zwdskVertical);
  const QPoint arrow(bar.Left + 5, bar.Bottom - 5);
  QTest::mouseClick(&Window, Qt::LeftButton, {}, arrow);
  EXPECT_EQ(Offset(), TPoint(0, -10));
  Window.Scroll(zwdskHorizontal, TZWDeScrollStep::zwscPageDown);
  EXPECT_EQ(Offset(), TPoint(-54, -10));

  // Without tracking, the page moves only when the thumb is released.
  const QPoint thumb(bar.Left + 5, bar.Top + 60);
  QTest::mousePress(&Window, Qt::LeftButton, {}, thumb);
  QTest::mouseMove(&Window, thumb + QPoint(0, 50));
  EXPECT_EQ(Offset().y, -10);
  QTest::mouseRelease(&Window, Qt::LeftButton, {}, thumb + QPoint(0, 50));
  EXPECT_LT(Offset().y, -50);
}

TEST_F(SurfaceView, TurnsWithTheWheel) {
  Window.Layer().SetBounds(1000, 900);
  Wheel(-120);
  Wheel(-240);
  EXPECT_EQ(Offset(), TPoint(0, -60));
  Wheel(120);
  EXPECT_EQ(Offset(), TPoint(0, -30));
  Wheel(-120, Qt::ControlModifier | Qt::ShiftModifier);
  EXPECT_EQ(Offset(), TPoint(-30, -30));
  // A touch pad sends many small steps.
  Wheel(-8);
  EXPECT_EQ(Offset(), TPoint(-30, -32));
  // Zooming with the mouse wheel is left to the derived classes.
  Wheel(-120, Qt::ControlModifier);
  EXPECT_EQ(Offset(), TPoint(-30, -32));
  EXPECT_EQ(Window.Zoom(), 100);
}

TEST_F(SurfaceView, ZoomsFromTheCornerOfThePage) {
  Window.SetZoom(0);
  EXPECT_EQ(Window.Zoom(), 1);
  Window.SetZoom(20000);
  EXPECT_EQ(Window.Zoom(), 10000);

  Window.Layer().SetBounds(2000, 2000);
  // The scroll position is scaled with the zoom only when one of the two zoom levels is 100 %.
  const struct {
    int From, Left, To, Expected;
  } cases[] = {
      {100, -100, 200, -200}, {200, -200, 100, -50}, {200, -200, 400, -200}, {100, 20, 300, 20}};
  for (const auto& c : cases) {
    Window.SetZoom(c.From);
    Window.SetHorizontalPos(c.Left - 20);
    Window.SetZoom(c.To);
    EXPECT_EQ(PageCorner().x, c.Expected) << c.From << " to " << c.To;
  }
  EXPECT_EQ(Window.GetZoom(), 3);
}

TEST_F(SurfaceView, ZoomsToAPartOfThePage) {
  Window.Layer().SetBounds(1000, 1000);
  Window.ZoomRect({300, 200, 400, 260});
  const int zoom = Window.Zoom();
  EXPECT_GT(zoom, 550);
  const TRectF view = Window.GetViewRect();
  EXPECT_NEAR(view.Left, 300, 0.1);
  EXPECT_NEAR(view.Top, 200, 0.1);
  EXPECT_NEAR(view.Width(), Window.GetClientRect().Width() * 100.0 / zoom, 0.1);
  Window.ZoomRect({300, 200, 300.2f, 260});
  EXPECT_EQ(Window.Zoom(), zoom);

  const TPointF corner = Window.LayerBounds().Page.TopLeft();
  const TPointF world = Window.ScreenToWorld({corner.x + zoom, corner.y});
  EXPECT_EQ(TZWDeUtils::Point(world - corner), TPoint(100, 0));
}

TEST_F(SurfaceView, FindsTheShapeUnderThePointAtEveryZoom) {
  TZWDeLayer& back = AddLayer();
  TZWDeLayer& front = AddLayer();
  auto& box = Put<TSampleBox>(back, TRectF(100, 100, 140, 120));
  auto& over = Put<TSampleBox>(front, TRectF(90, 90, 160, 130));
  for (TSampleBox* const shape : {&box, &over}) {
    shape->Brush().SetColor(clRed);
    shape->Brush().SetStyle(TBrushStyle::bsSolid);
  }
  using enum TZWDeHitType;
  for (const int zoom : {50, 100, 200}) {
    Window.SetZoom(zoom);
    const auto at = [&](float x, float y) {
      const TPointF corner = Window.LayerBounds().Page.TopLeft();
      return Window.HitTest({corner.x + x * zoom / 100, corner.y + y * zoom / 100});
    };
    EXPECT_EQ(at(120, 110).Shape, &box) << zoom;
    EXPECT_EQ(at(95, 110).Shape, &over) << zoom;
    EXPECT_EQ(at(80, 110).HitType, zwhtLayer) << zoom;
    EXPECT_EQ(at(-2, 110).HitType, zwhtNone) << zoom;
    // The search finds a shape at its new place.
    box.MoveBy(0, 100);
    EXPECT_EQ(at(120, 110).Shape, &over) << zoom;
    EXPECT_EQ(at(120, 210).Shape, &box) << zoom;
    box.MoveBy(0, -100);
  }
  EXPECT_EQ(Window.HitTest({10000, 10}).HitType, zwhtNone);
  EXPECT_EQ(Window.ShapeAtPos({120, 110}, 0), &over);
  back.SetVisible(false);
  front.Clear();
  const TPointF corner = Window.LayerBounds().Page.TopLeft();
  const TZWDeHitTest hit = Window.HitTest({corner.x + 240, corner.y + 220});
  EXPECT_EQ(hit.HitType, zwhtLayer);
  EXPECT_EQ(hit.Shape, nullptr);
}

TEST_F(SurfaceView, NamesTheShapesNearAPlaceFromBackToFront) {
  TZWDeLayer& layer = AddLayer();
  std::vector<TZWDeShapeBase*> expected;
  const TRectF area(150, 150, 230, 210);
  // Shapes of all sizes, some larger than the page, all over the layer.
  for (int i = 0; i < 500; ++i) {
    const float size = i % 50 == 0 ? 900 : static_cast<float>(i % 7 * 5 + 1);
    const TRectF r = TRectF(0, 0, size, size).Moved(i * 37 % 400, i * 91 % 400);
    auto& shape = Put<TSampleBox>(layer, r);
    if (shape.Extent().Intersects(area)) expected.push_back(&shape);
  }
  EXPECT_GT(expected.size(), 10u);
  EXPECT_EQ(Window.ShapesNear(layer, area), expected);
  layer.Clear();
  EXPECT_TRUE(Window.ShapesNear(layer, area).empty());
}

}  // namespace
}  // namespace orv
