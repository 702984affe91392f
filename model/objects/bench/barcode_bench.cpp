#include <benchmark/benchmark.h>

#include <QPainter>

#include "barcode/barq2d.h"
#include "model/objects/barcodes/binding/library_words.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"

namespace orv {
namespace {

constexpr double kDotsPerMM = 300 / 25.4;
constexpr TzelDeviceCapsInfo kPrinter{.Technology = TzelDeviceCapsInfo::kRasterPrinter};

QString Data(int number) {
  return QStringLiteral("Batch AX-%1/2031").arg(number % 1'000'000, 6, 10, QChar('0'));
}

QImage Label() {
  QImage image(900, 400, QImage::Format_RGB32);
  image.fill(Qt::white);
  return image;
}

void GiveDataAndPaint(benchmark::State& state, TzelBarcode& barcode) {
  barcode.SetBounds(5, 5, 0, 48);
  QImage image = Label();
  QPainter canvas(&image);
  int number = 0;
  for (auto _ : state) {
    barcode.SetText(Data(++number));
    barcode.Paint(canvas, 0, 0, kDotsPerMM / CoordsPixelsPerMMConvertValue, 0, &kPrinter);
  }
}

// The argument 1 shows the readable line too.
void NewCode128(benchmark::State& state) {
  const auto barcode = MakeShape<TzelBC_Code128>();
  barcode->SetInterpretation(state.range(0) != 0);
  GiveDataAndPaint(state, *barcode);
}
BENCHMARK(NewCode128)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

// The yardstick: only encodes and paints the bars. It should take at least a quarter of the time of
// NewCode128/0.
void NewCode128ByEncoder(benchmark::State& state) {
  TLibraryBuffer words;
  TLibraryBuffer<char16_t> line;
  QImage image = Label();
  QPainter canvas(&image);
  int number = 0;
  for (auto _ : state) {
    c128_Barcode(LibraryText(Data(++number)), words.Data(), line.Data(), 3, 0);
    int x = 45;
    for (size_t i = 0; words[i] != kEndOfList; x += words[i++]) {
      if (i % 2 == 0) canvas.fillRect(x, 16, words[i], 150, Qt::black);
    }
  }
}
BENCHMARK(NewCode128ByEncoder)->Unit(benchmark::kMicrosecond);

void NewQRCode(benchmark::State& state) {
  const auto barcode = MakeShape<TzelBC_QR>();
  barcode->SetDotSize(0.5f);
  GiveDataAndPaint(state, *barcode);
}
BENCHMARK(NewQRCode)->Unit(benchmark::kMicrosecond);

// The yardstick: only encodes and paints the symbol. Adjacent dark modules of a row are painted as
// one bar.
void NewQRCodeByEncoder(benchmark::State& state) {
  constexpr int kModule = 6;
  TLibraryBuffer words;
  QImage image = Label();
  QPainter canvas(&image);
  int number = 0;
  for (auto _ : state) {
    qrcode_Barcode(LibraryText(Data(++number)), words.Data(), 1, 1, 1, 1);
    QPoint at;
    int dark = 0;
    for (const uint16_t word : words.List()) {
      if (word == 1) {
        ++dark;
      } else if (dark > 0) {
        canvas.fillRect(at.x() - dark * kModule, at.y(), dark * kModule, kModule, Qt::black);
        dark = 0;
      }
      at = word == kEndOfRow ? QPoint(0, at.y() + kModule) : at + QPoint(kModule, 0);
    }
  }
}
BENCHMARK(NewQRCodeByEncoder)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace orv
