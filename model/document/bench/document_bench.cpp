// Measures loading a label of 2,000 objects, compared with a plain loop over its file. Other
// benchmarks insert 500 or 5,000 objects or load linked ones, to show how the time grows.
#include <benchmark/benchmark.h>

#include <QTemporaryDir>

#include "base/number_text.h"
#include "container/engine/label/label_file.h"
#include "drawing/xml/xml_values.h"
#include "model/document/objects_db.h"
#include "model/document/roots/drawn_object.h"

namespace orv {
namespace {

using enum TzelLayoutObject;

constexpr int kObjects = 2000;

TZWDeShapeBase& AddAt(TzelObjectsDB& document, TzelLayoutObject kind, int index) {
  TZWDeShapeBase& shape = *document.AddObject(kind);
  const auto x = static_cast<float>(index % 50 * 7.3);
  const auto y = static_cast<float>(index / 50 * 4.1);
  if (kind == zelText) {
    shape.SetText(QStringLiteral("Item %1").arg(index));
    shape.MoveByWithRef(x, y);
  } else {
    shape.SetBounds(x, y, 20, 10);
  }
  return shape;
}

// A document in a temporary file, which the destructor deletes.
struct TLabelFile {
  explicit TLabelFile(const std::function<void(TzelObjectsDB&)>& fill) {
    TzelObjectsDB document;
    fill(document);
    document.SavePreviewImage = false;
    document.SetFileName(Name);
    document.Save(false);
  }

  QTemporaryDir Folder;
  QString Name = Folder.filePath(QStringLiteral("label.zel"));
};

TLabelFile Label(const std::vector<TzelLayoutObject>& kinds) {
  return TLabelFile([&](TzelObjectsDB& document) {
    for (int i = 0; i < kObjects; ++i) AddAt(document, kinds[i % kinds.size()], i);
  });
}

void TimeLoading(benchmark::State& state, const TLabelFile& file, int objects) {
  for (auto _ : state) {
    auto document = std::make_unique<TzelObjectsDB>();
    document->SetFileName(file.Name);
    document->Load();
    state.PauseTiming();
    if (document->GetObjectDBCount() != objects) state.SkipWithError("objects are missing");
    document.reset();
    state.ResumeTiming();
  }
}

void Load(benchmark::State& state, const std::vector<TzelLayoutObject>& kinds) {
  TimeLoading(state, Label(kinds), kObjects);
}

void ConvertValue(const char* text) {
  const auto number = base::ParseReal(text);
  benchmark::DoNotOptimize(number);
  if (!number) benchmark::DoNotOptimize(QString::fromUtf8(text));
}

void ConvertValues(pugi::xml_node node) {
  if (*node.value()) ConvertValue(node.value());
  for (const pugi::xml_attribute attribute : node.attributes()) ConvertValue(attribute.value());
  for (const pugi::xml_node child : node) ConvertValues(child);
}

// The yardstick: the work that every loader has to do. Reads the entries, parses them and converts
// every value.
void BareLoop(benchmark::State& state, const std::vector<TzelLayoutObject>& kinds) {
  const TLabelFile file = Label(kinds);
  for (auto _ : state) {
    TzelSFS entries;
    entries.SetFilename(file.Name.toStdString());
    entries.LoadLayout();
    for (const auto* text : {&entries.History, &entries.LayoutProperties, &entries.UserSettings,
                             &entries.Devices, &entries.DBObjects}) {
      pugi::xml_document document;
      xml::Parse(document, **text);
      ConvertValues(document);
    }
  }
}

const std::vector kShapes{zelRectangle, zelEllipse, zelCircle};
const std::vector kMixed{zelRectangle, zelText, zelEllipse, zelText};
BENCHMARK_CAPTURE(Load, Shapes, kShapes)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(BareLoop, Shapes, kShapes)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(Load, HalfTexts, kMixed)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(BareLoop, HalfTexts, kMixed)->Unit(benchmark::kMillisecond);

void InsertWithAutomaticNames(benchmark::State& state) {
  for (auto _ : state) {
    auto document = std::make_unique<TzelObjectsDB>();
    for (int i = 0; i < state.range(); ++i) document->AddObject(zelRectangle);
    state.PauseTiming();
    if (!document->ShapeByName(QStringLiteral("Rectangle%1").arg(state.range())))
      state.SkipWithError("a name is missing");
    document.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(InsertWithAutomaticNames)->Arg(500)->Arg(5000)->Unit(benchmark::kMillisecond);

// Half of the objects are data sources. A quarter of the objects have their own source, and the
// last quarter all share the first one.
void LoadLinked(benchmark::State& state) {
  const auto objects = static_cast<int>(state.range());
  const TLabelFile file([&](TzelObjectsDB& document) {
    for (int i = 0; i < objects / 2; ++i) {
      TZWDeShapeBase& source = AddAt(document, zelText, i);
      auto& client = dynamic_cast<TDrawnObject&>(AddAt(document, zelText, i));
      client.DataLink().SetVariable(i % 2 ? &source : &document.WidgetList().GetItem(0));
    }
  });
  TimeLoading(state, file, objects);
}
BENCHMARK(LoadLinked)->Arg(500)->Arg(5000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace orv
