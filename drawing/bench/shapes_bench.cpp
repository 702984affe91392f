// Measures a layer of 10,000 rectangles, ellipses and lines: loading, moving a shape, finding the
// one under the mouse, and the memory for each shape. The yardstick for loading parses the same
// text into plain structs.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <random>

#include "drawing/bench/sample_layer.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/testing/recording_surface.h"
#include "drawing/xml/xml_values.h"

namespace orv {
namespace {

struct Page : testing::TRecordingSurface {
  Page() {
    TRecordingSurface::Page = {0, 0, kPage, kPage};
    Fill(Layer());
  }
};

QByteArray LayerText() {
  Page page;
  pugi::xml_document document;
  pugi::xml_node root = document.append_child("os");
  for (const ShapePtr& shape : page.Layer().Items()) {
    pugi::xml_node node = root.append_child("o");
    node.append_attribute("Class") = shape->ClassName();
    shape->SaveToXML(node);
  }
  return xml::ToText(root);
}

void Load(benchmark::State& state) {
  for (const TZWDeShapeClass& shapeClass : testing::kSampleClasses)
    TZWDeRegister::RegisterShape(shapeClass);
  const QByteArray text = LayerText();
  for (auto _ : state) {
    const auto layer = MakeShape<TZWDeLayer>();
    const TSkipDefaults skip(*layer);
    pugi::xml_document document;
    xml::Parse(document, text);
    for (const pugi::xml_node node : document.child("os").children("o")) {
      ShapePtr shape = TZWDeRegister::FindShape(node.attribute("Class").value())->Create();
      shape->LoadFromXML(node, false);
      layer->Add(std::move(shape));
    }
    state.PauseTiming();
    if (layer->ItemCount() != kShapes) state.SkipWithError("shapes are missing");
    layer->Clear();
    state.ResumeTiming();
  }
}
BENCHMARK(Load)->Unit(benchmark::kMillisecond);

// The yardstick for loading: the work that no loader can avoid.
void LoadPlainStructs(benchmark::State& state) {
  struct Plain {
    std::string Class, Name, Text, PicturePath;
    unsigned ID, Color, BrushStyle, PenColor, PenMode, PenStyle, Center, PictureStyle, DitherMode;
    bool Visible, Locked, Log, StorePicture, KeepRatio, Antialiasing, PictureVisible;
    float Rotation, PenWidth;
    std::vector<TPointF> Points;
  };
  const QByteArray text = LayerText();
  for (auto _ : state) {
    std::vector<Plain> shapes;
    pugi::xml_document document;
    xml::Parse(document, text);
    for (const pugi::xml_node node : document.child("os").children("o")) {
      Plain& shape = shapes.emplace_back();
      shape.Class = node.attribute("Class").value();
      shape.ID = node.attribute("ID").as_uint();
      shape.Visible = node.child("Visible").text().as_bool();
      shape.Locked = node.child("Locked").text().as_bool();
      shape.Name = node.child("Name").text().get();
      shape.Text = node.child("Text").text().get();
      shape.Rotation = node.child("Rotation").text().as_float();
      shape.Center = node.child("RotationPoint").text().as_uint();
      shape.Log = node.child("Log").text().as_bool();
      const pugi::xml_node brush = node.child("Brush");
      shape.Color = brush.child("Color").text().as_uint();
      shape.BrushStyle = brush.child("Style").text().as_uint();
      const pugi::xml_node pen = node.child("Pen");
      shape.PenColor = pen.child("Color").text().as_uint();
      shape.PenMode = pen.child("Mode").text().as_uint();
      shape.PenStyle = pen.child("Style").text().as_uint();
      shape.PenWidth = pen.child("Width").text().as_float();
      shape.PictureStyle = node.child("PictureStyle").text().as_uint();
      const pugi::xml_node picture = node.child("Picture");
      shape.StorePicture = picture.child("Store").text().as_bool();
      shape.PicturePath = picture.child("Path").text().get();
      shape.KeepRatio = picture.child("KeepRatio").text().as_bool();
      shape.DitherMode = picture.child("DitherMode").text().as_uint();
      shape.Antialiasing = picture.child("NoAntialiasingAllowed").text().as_bool();
      shape.PictureVisible = picture.child("Visible").text().as_bool();
      for (const pugi::xml_node point : node.child("Points").children("Point")) {
        shape.Points.emplace_back(point.child("x").text().as_float(),
                                  point.child("y").text().as_float());
      }
    }
    benchmark::DoNotOptimize(shapes.data());
    state.PauseTiming();
    shapes.clear();
    state.ResumeTiming();
  }
}
BENCHMARK(LoadPlainStructs)->Unit(benchmark::kMillisecond);

void MoveOne(benchmark::State& state) {
  Page page;
  TZWDeShapeBase& shape = *page.Layer().GetItem(kShapes / 2);
  float step = 1;
  for (auto _ : state) {
    shape.MoveBy(step = -step, 0);
    page.Log.clear();
    page.Areas.clear();
  }
}
BENCHMARK(MoveOne)->Unit(benchmark::kMicrosecond);

// Paints a small area, as the surface does after a change.
void PaintOne(benchmark::State& state) {
  Page page;
  QImage image(1000, 1000, QImage::Format_ARGB32_Premultiplied);
  const TRectF area = page.Layer().GetItem(kShapes / 2)->Extent();
  for (auto _ : state) {
    QPainter canvas(&image);
    page.Layer().PaintIn(canvas, 0, 0, 0.5, area);
  }
}
BENCHMARK(PaintOne)->Unit(benchmark::kMicrosecond);

void PaintAll(benchmark::State& state) {
  Page page;
  QImage image(1000, 1000, QImage::Format_ARGB32_Premultiplied);
  for (auto _ : state) {
    QPainter canvas(&image);
    page.Layer().PaintIn(canvas, 0, 0, 0.5, page.GetLayerRect());
  }
}
BENCHMARK(PaintAll)->Unit(benchmark::kMillisecond);

void ShapeAtPos(benchmark::State& state) {
  Page page;
  std::mt19937 random(1);
  std::uniform_real_distribution<float> place(0, kPage);
  for (auto _ : state)
    benchmark::DoNotOptimize(page.Layer().ShapeAtPos({place(random), place(random)}, 2, true));
}
BENCHMARK(ShapeAtPos)->Unit(benchmark::kMicrosecond);

void Memory(benchmark::State& state) {
  const auto used = [] {
    malloc_trim(0);
    return mallinfo2().uordblks;
  };
  for (auto _ : state) {
    const size_t before = used();
    Page page;
    page.Log = {};
    page.Areas = {};
    state.counters["bytes a shape"] = double(used() - before) / kShapes;
  }
}
BENCHMARK(Memory)->Iterations(1);

}  // namespace
}  // namespace orv
