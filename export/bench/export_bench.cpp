#include <benchmark/benchmark.h>
#include <malloc.h>

#include <QPainter>

#include "export/testing/export_label.h"

namespace orv {
namespace {

constexpr int kRecords = 10'000;

// A label with 15 texts, five of which change with every record.
struct TRecordLabel : TSampleLabel {
  TRecordLabel() {
    QList<QVariantList> rows;
    for (int i = 0; i < kRecords; ++i) {
      const QString n = QString::number(i);
      rows += QVariantList{n, "Article " + n, n + " kg", "Lot AX-" + n, "Shelf " + n};
    }
    TzelDatasource& source = AddRecords(rows);
    for (const QChar field : QString("ABCDE")) Link(AddText(field, "x"), source, field);
    for (int i = 0; i < 10; ++i) AddText({}, "Fixed");
  }
};

// The yardstick for ExportRecords: it only steps through the records. It should take at least half
// as long.
void StepRecords(benchmark::State& state) {
  TRecordLabel sample;
  for (auto _ : state) {
    sample.Label.PrepareForPrinting(1);
    for (int i = 0; i < kRecords; ++i) sample.Label.ComputeNextValue(-1, 1, 0, 0);
  }
}
BENCHMARK(StepRecords)->Unit(benchmark::kMillisecond);

void ExportRecords(benchmark::State& state) {
  TRecordLabel sample;
  for (auto _ : state) sample.Translate();

  double text = 0;
  for (int i = 0; i < sample.Export.Count(); ++i)
    text += static_cast<double>(sample.Export.GetQuillanText(i).size()) * sizeof(QChar);
  const size_t held = mallinfo2().uordblks;
  sample.Export.Clear();
  state.counters["bytes beside the text"] =
      (static_cast<double>(held - mallinfo2().uordblks) - text) / kRecords;
}
BENCHMARK(ExportRecords)->Unit(benchmark::kMillisecond);

// A white text grows over a frame.
void ExportCoveredRecords(benchmark::State& state) {
  TRecordLabel sample;
  auto& frame = sample.Add<TzelRectangle>();
  frame.SetBounds(TZWDeUtils::MMToInternalUnits(TRectF(30, 25, 95, 45)));
  frame.Brush().SetStyle(TBrushStyle::bsClear);
  TzelText& text = sample.AddText("White", "x", {10, 35});
  text.Brush().SetColor(clWhite);
  sample.Link(text, *sample.Label.WidgetList().FindWidgetByName("B"));
  for (auto _ : state) sample.Translate();
}
BENCHMARK(ExportCoveredRecords)->Unit(benchmark::kMillisecond);

// A label of 100 by 150 millimetres with a photo, for 600 dpi.
struct TPhotoLabel : TSampleLabel {
  TPhotoLabel() {
    UsePrinter(kModel600);
    Label.LayoutProperties().SetHeight(150);
    QImage photo(2000, 3000, QImage::Format_RGB32);
    for (int y = 0; y < photo.height(); ++y) {
      for (int x = 0; x < photo.width(); ++x)
        photo.setPixel(x, y, qRgb(x / 8, y / 12, (x * y) % 251));
    }
    Photo = &AddPicture("Photo", photo, {0, 0, 100, 150});
  }
  TzelPicture* Photo;
};

// The yardstick for exporting the photo: it only paints and dithers it. It should take at least a
// third as long.
void PaintAndDitherPhoto(benchmark::State& state) {
  TPhotoLabel sample;
  const TzelDeviceCapsInfo printer{.Technology = TzelDeviceCapsInfo::kRasterPrinter};
  for (auto _ : state) {
    QImage image(2363, 3544, QImage::Format_RGB32);
    image.fill(Qt::white);
    QPainter canvas(&image);
    sample.Photo->Paint(canvas, 0, 0, 600.0 / ScreenPixelsPerInch, 0, &printer);
    canvas.end();
    benchmark::DoNotOptimize(image.convertToFormat(QImage::Format_Mono, Qt::DiffuseDither));
  }
}
BENCHMARK(PaintAndDitherPhoto)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

void ExportPhoto(benchmark::State& state) {
  TPhotoLabel sample;
  for (auto _ : state) sample.Translate();
  state.counters["bytes"] = static_cast<double>(sample.Export.GetImageStream(0).Size());
}
BENCHMARK(ExportPhoto)->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime();

}  // namespace
}  // namespace orv
