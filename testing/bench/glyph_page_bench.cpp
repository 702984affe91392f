// Measures a page of 2,000 glyph outlines from QPainter to the spool file. It may take three times
// as long as the yardstick, which paints the same page into an image and converts it to one bit.
#include <benchmark/benchmark.h>

#include <QGuiApplication>
#include <QPainter>
#include <QPainterPath>

#include "base/testing/temporary_root.h"
#include "common/printers/driver_printer/driver_printer.h"
#include "driver/modeldb/parameters/vocabulary.h"
#include "testing/test_printer.h"

namespace {

using namespace thermdrv;

constexpr int kColumns = 50, kRows = 40;

// A label of 104 x 150 mm. The printer is off, so only the spool file is written.
struct Bench {
  explicit Bench(int64_t dotsPerInch)
      : Installed("ORVT104" + std::to_string(dotsPerInch),
                  {{"PageWidth"_param, 1040}, {"PageHeight"_param, 1500}}),
        Printer(Installed.Name()) {
    Installed.Socket().TurnOff();
    const QSizeF cell(double(Printer.width()) / kColumns, double(Printer.height()) / kRows);
    QFont font("Liberation Sans");
    font.setPixelSize(int(cell.width() * 1.4));
    for (int i = 0; i < kColumns * kRows; ++i) {
      const QPointF origin(i % kColumns * cell.width(), (i / kColumns + 0.7) * cell.height());
      Glyphs.emplace_back().addText(origin, font, QChar('0' + i % 75));
    }
  }

  void Paint(QPainter& painter) const {
    for (const QPainterPath& glyph : Glyphs) painter.fillPath(glyph, Qt::black);
  }

  base::testing::TemporaryRoot Root;
  orv::testing::TestPrinter Installed;
  orv::TDriverPrinter Printer;
  std::vector<QPainterPath> Glyphs;
};

void GlyphPageToSpoolFile(benchmark::State& state) {
  Bench bench(state.range());
  for (auto _ : state) {
    QPainter painter(&bench.Printer);
    bench.Paint(painter);
    if (!painter.end()) state.SkipWithError("the job failed");
  }
}

void GlyphPageToImage(benchmark::State& state) {
  const Bench bench(state.range());
  QImage image(bench.Printer.width(), bench.Printer.height(), QImage::Format_RGB32);
  for (auto _ : state) {
    image.fill(Qt::white);
    QPainter painter(&image);
    bench.Paint(painter);
    painter.end();
    benchmark::DoNotOptimize(image.convertToFormat(QImage::Format_Mono, Qt::ThresholdDither));
  }
}

BENCHMARK(GlyphPageToSpoolFile)->Arg(203)->Arg(300)->Arg(600)->Unit(benchmark::kMillisecond);
BENCHMARK(GlyphPageToImage)->Arg(203)->Arg(300)->Arg(600)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int argc, char** argv) {
  qputenv("QT_QPA_PLATFORM", "offscreen");
  const QGuiApplication application(argc, argv);
  benchmark::Initialize(&argc, argv);
  benchmark::RunSpecifiedBenchmarks();
}
