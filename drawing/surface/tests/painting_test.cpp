// Tests what a surface shows, and how much of it is repainted after a change.
#include <gtest/gtest.h>

#include <random>

#include "drawing/surface/tests/surface_fixture.h"

namespace orv {
namespace {

using testing::Put;
using testing::TSampleBox;
using testing::TSampleEllipse;

// Counts how often shapes are painted, and how often the window's content is composed.
class CountingSurface : public TZWDeSurface {
 public:
  void AfterUpdateBuffers() override { ++Refreshes; }
  bool DrawSelection(QPainter& painter) override {
    if (Mark.isEmpty()) return false;
    painter.fillRect(Mark, Qt::magenta);
    return true;
  }
  int Refreshes = 0;
  QRect Mark;
};

class CountingBox : public TSampleBox {
 public:
  using TSampleBox::TSampleBox;
  void Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
             const TzelDeviceCapsInfo* device) override {
    ++Painted;
    if (OnPaint) OnPaint();
    TSampleBox::Paint(canvas, x, y, zoom, rotation, device);
  }
  int Painted = 0;
  std::function<void()> OnPaint;
};

class SurfacePainting : public SurfaceFixture<CountingSurface> {
 protected:
  void ExpectColors(std::initializer_list<std::pair<QPoint, TColor>> colors, const char* what) {
    const QImage shot = Shot();
    for (const auto& [p, color] : colors)
      EXPECT_EQ(shot.pixelColor(p), ToQColor(color)) << what << ' ' << p.x() << ", " << p.y();
  }
};

TEST_F(SurfacePainting, ShowsThePageWithItsSurroundings) {
  const TColor line = Window.Grid().Color();
  const TColor group = Window.Grid().GroupColor();
  // The page covers x 100 to 500 and y 50 to 450, with a line every 37.8 pixels.
  ExpectColors({{{99, 200}, clGray},
                {{120, 70}, clWhite},
                {{138, 70}, line},
                {{120, 88}, line},
                {{289, 70}, group},
                {{499, 70}, group},
                {{500, 53}, clBlack},
                {{502, 452}, clBlack},
                {{500, 52}, clGray},
                {{503, 200}, clGray},
                {{102, 450}, clGray}},
               "defaults");
  Window.Frame().SetColor(clBlue);
  Window.Grid().SetGroupColor(clNone);
  ExpectColors({{{100, 200}, clBlue}, {{500, 200}, clBlue}, {{289, 70}, line}}, "frame");

  Window.Grid().SetGridType(TZWDeGridType::zwgtDot);
  // The grid's dots are blended with what lies below them.
  ExpectColors({{{138, 88}, TRgb{0, 27, 89}}, {{138, 89}, clWhite}}, "dots");
  Window.Layer().SetTransparency(TZWDeLayerTransparency::zwltChecked);
  ExpectColors({{{110, 60}, clWhite}, {{130, 60}, clSilver}, {{130, 80}, clWhite}}, "checkers");
  Window.SetZoom(50);
  ExpectColors({{{205, 155}, clWhite}, {{215, 155}, clSilver}}, "small checkers");
  Window.Layer().Checkers().SetColorOdd(clNone);
  ExpectColors({{{215, 155}, clWhite}}, "no odd colour");
  Window.Layer().SetTransparency(TZWDeLayerTransparency::zwltFull);
  Window.SetColor(clLime);
  ExpectColors({{{215, 155}, clLime}, {{10, 10}, clLime}}, "transparent page");
  Window.Frame().SetVisible(false);
  ExpectColors({{{200, 200}, clLime}, {{401, 200}, clLime}}, "no frame");
}

TEST_F(SurfacePainting, HidesAGridThatWouldCoverThePage) {
  Window.Grid().SetX(0.1f);
  Window.Grid().SetY(1);
  Window.Grid().SetGroupColor(clNone);
  const auto hasGrid = [&](int zoom) {
    Window.SetZoom(zoom);
    const QImage shot = Shot();
    const TPoint corner = PageCorner();
    for (int i = 1; i < 5; ++i) {
      if (shot.pixelColor(corner.x + i, corner.y + i) == ToQColor(Window.Grid().Color()))
        return true;
    }
    return false;
  };
  EXPECT_TRUE(hasGrid(100));
  EXPECT_TRUE(hasGrid(30));
  EXPECT_FALSE(hasGrid(20));
}

TEST_F(SurfacePainting, LaysItsPictureOnThePage) {
  QImage dot(10, 10, QImage::Format_RGB32);
  dot.fill(Qt::red);
  Window.PictureProps().Picture().SetImage(dot);
  Window.PictureProps().SetOrient(TZWDePictureOrient::zwdpoBottomRight);
  Window.PictureProps().SetHorizontalIndent(5);
  Window.Grid().SetGridType(TZWDeGridType::zwgtNone);
  ExpectColors({{{490, 445}, clRed}, {{496, 445}, clWhite}}, "100 %");
  Window.SetZoom(200);
  Window.SetLayerOffset(-10000, -10000);
  // The page is scrolled to its end, where its lower right corner keeps the indent from the edge.
  const TPoint end(563, 463);
  ExpectColors({{{end.x - 6, end.y - 1}, clRed},
                {{end.x - 24, end.y - 19}, clRed},
                {{end.x - 26, end.y - 19}, clWhite},
                {{end.x - 4, end.y - 1}, clWhite}},
               "200 %");
}

TEST_F(SurfacePainting, DrawsOnlyWhatHasChanged) {
  TZWDeLayer& layer = AddLayer();
  auto& moved = Put<CountingBox>(layer, TRectF(10, 10, 40, 40));
  auto& neighbour = Put<CountingBox>(layer, TRectF(35, 35, 60, 60));
  auto& far = Put<CountingBox>(layer, TRectF(200, 200, 240, 240));
  moved.Brush().SetColor(clRed);
  moved.Brush().SetStyle(TBrushStyle::bsSolid);
  neighbour.Painted = far.Painted = 0;
  moved.MoveBy(50, 0);
  EXPECT_GT(neighbour.Painted, 0);
  EXPECT_EQ(far.Painted, 0);
  ExpectColors({{{120, 70}, clWhite}, {{170, 70}, clRed}}, "moved");
  moved.SetVisible(false);
  ExpectColors({{{170, 70}, clWhite}}, "hidden");

  far.Painted = 0;
  Window.Frame().SetShadowOffset(10);
  Window.SetHorizontalPos(0);
  EXPECT_EQ(far.Painted, 0);
  Window.SetColor(clBlue);
  EXPECT_EQ(far.Painted, 1);
}

// After any changes, the parts of the old picture that are kept must match a full repaint.
TEST_F(SurfacePainting, ShowsTheSameAsWhenItDrawsEverything) {
  std::mt19937 random(1);
  const auto upTo = [&](int end) {
    return static_cast<int>(random() % static_cast<uint32_t>(end));
  };
  TZWDeLayer* const layers[] = {&AddLayer(), &AddLayer()};
  Window.Layer().SetBounds(700, 600);
  for (int i = 0; i < 40; ++i) {
    const TRectF r = TRectF(0, 0, 10 + upTo(150), 10 + upTo(150)).Moved(upTo(700), upTo(600));
    auto& shape =
        i % 4 < 2 ? Put<TSampleBox>(*layers[i % 2], r) : Put<TSampleEllipse>(*layers[i % 2], r);
    // Outlines may differ by single pixels where they are clipped, so they are switched off.
    shape.Pen().SetStyle(TPenStyle::psClear);
    shape.Brush().SetColor(TRgb{uint8_t(upTo(256)), uint8_t(upTo(256)), uint8_t(upTo(256))});
    shape.Brush().SetStyle(static_cast<TBrushStyle>(upTo(8)));
  }
  for (int step = 0; step < 300; ++step) {
    TZWDeLayer& layer = *layers[upTo(2)];
    TZWDeShapeBase& shape = *layer.GetItem(upTo(layer.ItemCount()));
    const int action = upTo(14);
    switch (action) {
      case 0:
        shape.SetVisible(!shape.Visible());
        break;
      case 1:
        layer.BringToFront(shape);
        break;
      case 2:
        Window.SetLayerOffset(-upTo(400), -upTo(400));
        break;
      case 3:
        Window.SetZoom(50 + upTo(150));
        break;
      case 4:
        Window.resize(200 + upTo(400), 200 + upTo(400));
        break;
      case 5:
        if (layer.ItemCount() > 5) layer.Remove(shape);
        break;
      case 6:
        layer.SetVisible(!layer.Visible());
        break;
      case 7: {
        TZWDeShapeBase* const two[] = {&shape, layers[upTo(2)]->GetItem(0)};
        if (layer.ItemCount() > 5) Window.Pack(two)->Brush().SetStyle(TBrushStyle::bsCross);
        break;
      }
      case 8:
        if (auto* const pack = dynamic_cast<TZWDePackage*>(&shape)) Window.Unpack(*pack);
        break;
      case 9:
        if (!Window.InUpdate()) Window.BeginUpdate();
        break;
      default:
        shape.MoveBy(static_cast<float>(upTo(200) - 100), static_cast<float>(upTo(200) - 100));
    }
    Shot();
    if (Window.InUpdate() && upTo(3) > 0) continue;
    Window.EndUpdate();
    const QImage shown = Shot();
    Window.Changed(true);
    ASSERT_EQ(shown, Shot()) << "step " << step << ", action " << action;
  }
}

TEST_F(SurfacePainting, DrawsABatchOnce) {
  TZWDeLayer& layer = AddLayer();
  auto& box = Put<CountingBox>(layer, TRectF(10, 10, 40, 40));
  box.Painted = Window.Refreshes = 0;
  {
    const TSurfaceUpdate update(Window);
    for (int i = 0; i < 12; ++i) box.MoveBy(1, 1);
    Window.Layer().SetWidth(300);
    // The window system may request a repaint during the update.
    Window.resize(400, 400);
    Shot();
    EXPECT_TRUE(Window.NeedsUpdate());
    EXPECT_EQ(box.Painted, 0);
  }
  EXPECT_EQ(box.Painted, 1);
  EXPECT_FALSE(Window.NeedsUpdate());

  box.Painted = 0;
  Window.TZWDeCustomControl::BeginUpdate();
  box.MoveBy(1, 1);
  EXPECT_EQ(box.Painted, 0);
  Window.TZWDeCustomControl::EndUpdate();
  EXPECT_EQ(box.Painted, 1);
}

TEST_F(SurfacePainting, DrawsAHiddenWindowWhenItIsShown) {
  auto& box = Put<CountingBox>(AddLayer(), TRectF(10, 10, 40, 40));
  box.Brush().SetColor(clRed);
  box.Brush().SetStyle(TBrushStyle::bsSolid);
  Window.hide();
  box.Painted = 0;
  box.MoveBy(50, 0);
  Window.SetColor(clBlue);
  EXPECT_EQ(box.Painted, 0);
  Window.show();
  ExpectColors({{{10, 10}, clBlue}, {{120, 70}, clWhite}, {{170, 70}, clRed}}, "shown");
  EXPECT_EQ(box.Painted, 1);
}

TEST_F(SurfacePainting, LetsTheCallerHearOfAShapeThatCannotBePainted) {
  auto& box = Put<CountingBox>(AddLayer(), TRectF(10, 10, 40, 40));
  box.OnPaint = [] { throw std::runtime_error("no"); };
  const auto move = [&] {
    const TSurfaceUpdate update(Window);
    box.MoveBy(1, 1);
  };
  EXPECT_THROW(move(), std::runtime_error);
  box.OnPaint = nullptr;
}

TEST_F(SurfacePainting, EndsWhenShapesChangeWhileTheyArePainted) {
  TZWDeLayer& layer = AddLayer();
  auto& restless = Put<CountingBox>(layer, TRectF(10, 10, 40, 40));
  restless.OnPaint = [&] { restless.MoveBy(1, 0); };
  restless.Painted = 0;
  Window.Changed(true);
  EXPECT_GE(restless.Painted, 2);
  EXPECT_LT(restless.Painted, 10);
}

TEST_F(SurfacePainting, LeavesNoMarksBehind) {
  TZWDeLayer& layer = AddLayer();
  auto& box = Put<TSampleBox>(layer, TRectF(100, 100, 140, 140));
  Window.Mark = {10, 10, 20, 20};
  Window.Changed(false);
  ExpectColors({{{15, 15}, TRgb{255, 0, 255}}}, "marked");
  Window.Mark.translate(100, 0);
  box.MoveBy(10, 10);
  ExpectColors({{{15, 15}, clGray}, {{115, 15}, TRgb{255, 0, 255}}}, "moved");
}

}  // namespace
}  // namespace orv
