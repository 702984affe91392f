#include "export/pictures/bitmap_tools.h"

#include <QtConcurrent/QtConcurrentMap>
#include <functional>
#include <span>

#include "base/little_endian.h"
#include "common/graphics/histogram.h"
#include "common/graphics/hls.h"
#include "common/graphics/levels.h"
#include "drawing/geometry/rounding.h"
#include "drawing/pictures/color_management.h"

namespace orv {
namespace {

constexpr QRgb kWhite = 0xFFFFFFFF;
constexpr QRgb kBlack = 0xFF000000;

struct TBand {
  int First = 0;
  int End = 0;
};

// Calls `work` for all rows, or for each half of a picture that is large enough to be worth
// threads.
void ForBands(const QImage& image, const std::function<void(TBand)>& work) {
  constexpr int kMostRowsOfOneBand = 700;
  const int height = image.height();
  if (height <= kMostRowsOfOneBand) return work({0, height});
  QtConcurrent::blockingMap(QList<TBand>{{0, height / 2}, {height / 2, height}}, work);
}

// Returns the pixels of a band. Rows with 32 bits per pixel have no gaps between them.
std::span<QRgb> Pixels(uchar* bits, int width, TBand band) {
  return {reinterpret_cast<QRgb*>(bits) + qsizetype{band.First} * width,
          static_cast<size_t>(band.End - band.First) * width};
}

quint64 RowSum(const QImage& image, int y) {
  const auto* const row = reinterpret_cast<const QRgb*>(image.constScanLine(y));
  const int width = image.width();
  quint64 sum = 0;
  for (int x = 0; x + 1 < width; x += 2) sum += base::LoadLe<quint64>(row + x);
  const QRgb last = row[width - 1];
  if (width % 2 == 0) return sum + static_cast<quint64>(qint64{static_cast<qint32>(last)});
  const quint64 next = y + 1 < image.height() ? row[width] : 0;
  return sum + (next << 32 | last);
}

struct TRange {
  TRange(int middle, int negativeTolerance, int positiveTolerance)
      : Min(middle + MulDiv(middle, negativeTolerance, 100)),
        Max(middle + MulDiv(middle, positiveTolerance, 100)) {}
  bool Contains(int value) const { return value >= Min && value <= Max; }

  int Min;
  int Max;
};

}  // namespace

qint64 PictureChecksum(const QImage& image) {
  std::atomic<quint64> total = 0;
  ForBands(image, [&](TBand band) {
    quint64 sum = 0;
    for (int y = band.First; y < band.End; ++y) sum += RowSum(image, y);
    total += sum;
  });
  return static_cast<qint64>(total.load());
}

bool HasHalftones(const QImage& image) {
  const std::span<const QRgb> pixels(reinterpret_cast<const QRgb*>(image.constBits()),
                                     static_cast<size_t>(image.sizeInBytes()) / sizeof(QRgb));
  return std::ranges::any_of(pixels, [](QRgb pixel) { return pixel != kWhite && pixel != kBlack; });
}

QImage SplitPicture(QImage& image, const TzelColorManagementProperties& properties) {
  const THlsColor split = TzelGraphicUtils::RGBtoHLSRange(ToQColor(properties.SplitColor()).rgb());
  const TRange hues(split.Hue, properties.NegativeHueTolerance(),
                    properties.PositiveHueTolerance());
  const TRange saturations(split.Saturation, properties.NegativeSaturationTolerance(),
                           properties.PositiveSaturationTolerance());
  const auto hasSplitColor = [&](QRgb pixel) {
    const THlsColor color = TzelGraphicUtils::RGBtoHLSRange(pixel);
    return hues.Contains(color.Hue) && saturations.Contains(color.Saturation);
  };

  QImage colored = image.copy();
  uchar* const mainBits = image.bits();
  uchar* const coloredBits = colored.bits();
  ForBands(image, [&](TBand band) {
    const std::span<QRgb> main = Pixels(mainBits, image.width(), band);
    const std::span<QRgb> second = Pixels(coloredBits, image.width(), band);
    QRgb run = kWhite;
    bool isSplit = hasSplitColor(run);
    for (size_t i = 0; i < main.size(); ++i) {
      if (main[i] != run) isSplit = hasSplitColor(run = main[i]);
      if (isSplit) {
        main[i] = kWhite;
      } else if (!properties.FullPictureOnColorHead()) {
        second[i] = kWhite;
      }
    }
  });
  return colored;
}

void MakeSolid(QImage& image, QColor blank) {
  for (QRgb& pixel : Pixels(image.bits(), image.width(), {0, image.height()}))
    pixel = pixel == kWhite || pixel == blank.rgb() ? kWhite : kBlack;
}

void ConvertToTints(QImage& image) {
  for (QRgb& pixel : Pixels(image.bits(), image.width(), {0, image.height()})) {
    const int white = std::min({qRed(pixel), qGreen(pixel), qBlue(pixel)});
    pixel = qRgb(white, white, white);
  }
}

void LeaveOutHidden(QImage& image, const QImage& covers, bool isColorPrinter) {
  auto* const dots = reinterpret_cast<QRgb*>(image.bits());
  const int width = image.width();
  FindHiddenDots(image, covers, isColorPrinter, [&](int x, int y) {
    dots[qsizetype{y} * width + x] = kWhite;
    return false;
  });
}

bool IsDark(QRgb color) {
  constexpr int kMiddleGrey = 128;
  return qGray(color) < kMiddleGrey;
}

void LeaveOutOnDark(QImage& image, const QImage& ground) {
  const std::span<QRgb> pixels = Pixels(image.bits(), image.width(), {0, image.height()});
  const auto* const below = reinterpret_cast<const QRgb*>(ground.constBits());
  for (size_t i = 0; i < pixels.size(); ++i)
    if (IsDark(below[i])) pixels[i] = kWhite;
}

void CorrectLevels(QImage& image, const TzelColorManagementProperties& properties) {
  if (!properties.ApplyGammaCorrection() && !properties.AutoLevels()) return;
  // Only the tables of the tool are used, because its own function would copy the picture twice.
  TzelLevelsTool tool{QImage()};
  if (properties.AutoLevels()) {
    TzelGimpHistogram histogram;
    histogram.gimp_histogram_calculate(image);
    tool.LevelsStretch(histogram);
  }
  if (properties.ApplyGammaCorrection()) tool.SetLevelsGamma(properties.GammaCorrection());
  const std::vector<TzelLevels::TTable> tables = tool.LUTSetup(3);
  // Most pictures have long runs of one colour.
  QRgb last = 0;
  QRgb corrected = 0;
  for (QRgb& pixel : Pixels(image.bits(), image.width(), {0, image.height()})) {
    if (pixel != last) {
      last = pixel;
      corrected = qRgb(tables[0][qRed(last)], tables[1][qGreen(last)], tables[2][qBlue(last)]);
    }
    pixel = corrected;
  }
}

}  // namespace orv
