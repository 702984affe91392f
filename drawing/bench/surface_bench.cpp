// Compares the surface with a QGraphicsScene. Both show the same 10,000 shapes on a whole page in a
// window of 1000 x 1000 pixels. The scene has the advantage: its items keep finished pens and
// brushes, and it need not save the painter's state.
#include <benchmark/benchmark.h>

#include <QApplication>
#include <QGraphicsItem>
#include <QGraphicsScene>
#include <QGraphicsView>

#include "drawing/bench/sample_layer.h"
#include "drawing/surface/surface.h"

namespace orv {
namespace {

constexpr int kWindow = 1000;
constexpr int kZoom = 49;

// A scene item that paints a shape with the same QPainter calls.
class Item : public QGraphicsItem {
 public:
  explicit Item(TZWDeShapeBase& shape)
      : FBounds(shape.GetBounds().ToQt()),
        FPen(shape.Pen().ToQPen(1)),
        FBrush(shape.HasBrush() ? shape.Brush().ToQBrush() : QBrush()),
        FIsEllipse(dynamic_cast<testing::TSampleEllipse*>(&shape) != nullptr) {
    FPen.setCosmetic(true);
    if (dynamic_cast<testing::TSampleLine*>(&shape))
      FLine = TZWDeUtils::ToQt(shape.GetPointArray());
  }

  QRectF boundingRect() const override { return FBounds.adjusted(-1, -1, 1, 1); }
  void paint(QPainter* painter, const QStyleOptionGraphicsItem*, QWidget*) override {
    if (!FLine.isEmpty()) {
      painter->setPen(FPen);
      const TSmoothing smoothing(*painter, nullptr);
      painter->drawPolyline(FLine);
      return;
    }
    painter->save();
    painter->setPen(FPen);
    painter->setBrush(FBrush);
    if (FIsEllipse) {
      const TSmoothing smoothing(*painter, nullptr);
      painter->drawEllipse(FBounds);
    } else {
      painter->drawRect(FBounds);
    }
    painter->restore();
  }

 private:
  QRectF FBounds;
  QPen FPen;
  QBrush FBrush;
  QPolygonF FLine;
  bool FIsEllipse;
};

struct Surface {
  Surface() {
    Window.BorderProps().SetBorder(TZWDeBorder::zwdcbNone);
    Window.SetIndent(0);
    Window.Grid().SetGridType(TZWDeGridType::zwgtNone);
    Window.Layer().SetBounds(kPage, kPage);
    Fill(*Window.Add(MakeShape<TZWDeLayer>()));
    Window.resize(kWindow, kWindow);
    Window.SetZoom(kZoom);
    Window.show();
    QApplication::processEvents();
  }
  TZWDeShapeBase& Shape() const { return *Window.GetLayer(0)->GetItem(kShapes / 2); }
  // Repaints everything that is marked for painting.
  void Flush() { QCoreApplication::sendPostedEvents(&Window, QEvent::UpdateRequest); }

  TZWDeSurface Window;
};

struct Scene {
  Scene() : View(&Items) {
    const Surface surface;
    for (const ShapePtr& shape : surface.Window.GetLayer(0)->Items())
      Items.addItem(new Item(*shape));
    Items.setSceneRect(0, 0, kPage, kPage);
    View.setFrameShape(QFrame::NoFrame);
    View.setOptimizationFlags(QGraphicsView::DontSavePainterState |
                              QGraphicsView::DontAdjustForAntialiasing);
    View.resize(kWindow, kWindow);
    SetZoom(kZoom);
    View.show();
    QApplication::processEvents();
  }
  void SetZoom(int zoom) { View.setTransform(QTransform::fromScale(zoom / 100.0, zoom / 100.0)); }
  void Flush() { QCoreApplication::sendPostedEvents(&View, QEvent::UpdateRequest); }

  QGraphicsScene Items;
  QGraphicsView View;
};

void RepaintSurface(benchmark::State& state) {
  Surface surface;
  for (auto _ : state) {
    surface.Window.Changed(true);
    surface.Flush();
  }
}
BENCHMARK(RepaintSurface)->Unit(benchmark::kMillisecond);

void RepaintScene(benchmark::State& state) {
  Scene scene;
  for (auto _ : state) {
    scene.View.viewport()->update();
    scene.Flush();
  }
}
BENCHMARK(RepaintScene)->Unit(benchmark::kMillisecond);

void ZoomSurface(benchmark::State& state) {
  Surface surface;
  for (auto _ : state) {
    surface.Window.SetZoom(surface.Window.Zoom() == kZoom ? 2 * kZoom : kZoom);
    surface.Flush();
  }
}
BENCHMARK(ZoomSurface)->Unit(benchmark::kMillisecond);

void ZoomScene(benchmark::State& state) {
  Scene scene;
  bool isNear = false;
  for (auto _ : state) {
    isNear = !isNear;
    scene.SetZoom(isNear ? 2 * kZoom : kZoom);
    scene.Flush();
  }
}
BENCHMARK(ZoomScene)->Unit(benchmark::kMillisecond);

void MoveOneOnSurface(benchmark::State& state) {
  Surface surface;
  float step = 10;
  for (auto _ : state) {
    surface.Shape().MoveBy(step = -step, 0);
    surface.Flush();
  }
}
BENCHMARK(MoveOneOnSurface)->Unit(benchmark::kMillisecond);

void MoveOneInScene(benchmark::State& state) {
  Scene scene;
  qreal step = 10;
  QGraphicsItem& item = *scene.Items.items().at(kShapes / 2);
  for (auto _ : state) {
    item.moveBy(step = -step, 0);
    QCoreApplication::sendPostedEvents(&scene.Items);
    scene.Flush();
  }
}
BENCHMARK(MoveOneInScene)->Unit(benchmark::kMillisecond);

void ScrollSurface(benchmark::State& state) {
  Surface surface;
  surface.Window.SetZoom(2 * kZoom);
  int step = 30;
  for (auto _ : state) {
    if (surface.Window.VerticalPos() < -500 || surface.Window.VerticalPos() == 0) step = -step;
    surface.Window.SetVerticalPos(surface.Window.VerticalPos() + step);
    surface.Flush();
  }
}
BENCHMARK(ScrollSurface)->Unit(benchmark::kMillisecond);

// Tests points all over the window, the same ones for the surface and the scene.
template <typename F>
void HitEverywhere(benchmark::State& state, F hit) {
  std::mt19937 random(1);
  std::uniform_real_distribution<float> place(0, kWindow);
  std::vector<TPointF> points(1000);
  for (TPointF& p : points) p = {place(random), place(random)};
  size_t i = 0;
  for (auto _ : state) benchmark::DoNotOptimize(hit(points[++i % points.size()]));
}

void HitSurface(benchmark::State& state) {
  const Surface surface;
  HitEverywhere(state, [&](TPointF p) { return surface.Window.HitTest(p).Shape; });
}
BENCHMARK(HitSurface)->Unit(benchmark::kMicrosecond);

void HitScene(benchmark::State& state) {
  const Scene scene;
  HitEverywhere(state, [&](TPointF p) {
    return scene.Items.itemAt(p.ToQt() * 100 / kZoom, scene.View.transform());
  });
}
BENCHMARK(HitScene)->Unit(benchmark::kMicrosecond);

// The surface must sort its shapes again after every change.
void HitSurfaceAfterChange(benchmark::State& state) {
  Surface surface;
  HitEverywhere(state, [&](TPointF p) {
    surface.Window.AreaChanged({});
    return surface.Window.HitTest(p).Shape;
  });
}
BENCHMARK(HitSurfaceAfterChange)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace orv
