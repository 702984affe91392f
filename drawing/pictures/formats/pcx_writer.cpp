#include "drawing/pictures/formats/pcx_writer.h"

#include "base/little_endian.h"
#include "drawing/pictures/formats/graphic.h"

namespace orv {
namespace {

constexpr int kLongestSide = 65534;
constexpr int kLongestRun = 63;
constexpr uchar kRunMark = 0xC0;

QByteArray Header(const QImage& image, int bytesPerLine) {
  constexpr double kMetresPerInch = 0.0254;
  // The header begins with the manufacturer's number, version 5, run-length encoding and 8 bits per
  // pixel.
  QByteArray header = QByteArrayLiteral("\x0A\x05\x01\x08").leftJustified(128, '\0');
  const auto store = [&](int at, int value) {
    base::StoreLe<uint16_t>(header.data() + at, static_cast<uint16_t>(value));
  };
  store(8, image.width() - 1);
  store(10, image.height() - 1);
  store(12, qRound(image.dotsPerMeterX() * kMetresPerInch));
  store(14, qRound(image.dotsPerMeterY() * kMetresPerInch));
  header[65] = 1;  // the number of planes
  store(66, bytesPerLine);
  store(68, 1);  // the palette has colours, not greys
  return header;
}

void AppendRuns(QByteArray& file, const uchar* pixels, int count) {
  for (int at = 0; at < count;) {
    int run = 1;
    while (run < kLongestRun && at + run < count && pixels[at + run] == pixels[at]) ++run;
    if (run > 1 || pixels[at] >= kRunMark) file += static_cast<char>(kRunMark | run);
    file += static_cast<char>(pixels[at]);
    at += run;
  }
}

void AppendPalette(QByteArray& file, QList<QRgb> colors) {
  colors.resize(256);
  file += '\x0C';
  for (const QRgb color : colors) {
    for (const int part : {qRed(color), qGreen(color), qBlue(color)})
      file += static_cast<char>(part);
  }
}

}  // namespace

QByteArray WritePcx(const QImage& image) {
  if (image.isNull() || std::max(image.width(), image.height()) > kLongestSide)
    throw EInvalidGraphic(QStringLiteral("Invalid size for a PCX picture"));
  const QImage indexed = image.convertToFormat(QImage::Format_Indexed8);
  // The length of a line must be even.
  const int padding = indexed.width() % 2;
  QByteArray file = Header(indexed, indexed.width() + padding);
  for (int y = 0; y < indexed.height(); ++y) {
    AppendRuns(file, indexed.constScanLine(y), indexed.width());
    file.append(padding, '\0');
  }
  AppendPalette(file, indexed.colorTable());
  return file;
}

}  // namespace orv
