#include <benchmark/benchmark.h>

#include <QPainterPath>

#include "drawing/fonts/font_face.h"
#include "model/objects/text/text.h"

namespace orv {
namespace {

constexpr double kDotsPerMM = 300 / 25.4;
constexpr float kFontHeight = 3;
constexpr TzelDeviceCapsInfo kPrinter{.Technology = TzelDeviceCapsInfo::kRasterPrinter};

QString FortyCharacters(int number) {
  return QStringLiteral("Best before 12/2031, batch no. AX-%1")
      .arg(number % 1'000'000, 6, 10, QChar('0'));
}

QImage Label() {
  QImage image(1200, 120, QImage::Format_RGB32);
  image.fill(Qt::white);
  return image;
}

// With the argument 1, the text is smoothed as on the screen.
void NewText(benchmark::State& state) {
  const auto owner = MakeShape<TZWDePackage>();
  owner->Add(MakeShape<TzelText>());
  auto& text = static_cast<TzelText&>(*owner->GetItem(0));
  text.Brush().SetColor(clBlack);
  text.TextFont().SetHeight(kFontHeight);
  text.SetRefPoint({5, 25});
  QImage image = Label();
  QPainter canvas(&image);
  int number = 0;
  for (auto _ : state) {
    text.SetText(FortyCharacters(++number));
    text.Paint(canvas, 0, 0, kDotsPerMM / CoordsPixelsPerMMConvertValue, 0,
               state.range(0) ? nullptr : &kPrinter);
  }
}
BENCHMARK(NewText)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// The yardstick: paints the text as a painter path. NewText may take three times as long.
void NewTextByPainterPath(benchmark::State& state) {
  QFont font = FontOf(QStringLiteral("Swiss 721"));
  font.setPixelSize(RoundToEven(kFontHeight * kDotsPerMM));
  QImage image = Label();
  QPainter canvas(&image);
  canvas.setRenderHint(QPainter::Antialiasing, state.range(0) != 0);
  int number = 0;
  for (auto _ : state) {
    QPainterPath path;
    path.addText(16, 78, font, FortyCharacters(++number));
    canvas.fillPath(path, Qt::black);
  }
}
BENCHMARK(NewTextByPainterPath)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// Wrapping ten times as many words may take fifteen times as long.
void WrapWords(benchmark::State& state) {
  const QString words = QStringLiteral(
      "wheat flour, <B>hazelnuts</B> and unsweetened cocoa with some natural flavouring ");
  const QString paragraph = words.repeated(state.range(0) / 10);
  const auto text = MakeShape<TzelText>();
  text->SetMaxWidth(60);
  int number = 0;
  for (auto _ : state) text->SetText(paragraph + QString::number(++number));
  state.counters["lines"] = text->GetNbLines();
}
BENCHMARK(WrapWords)->Arg(500)->Arg(5000)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace orv
