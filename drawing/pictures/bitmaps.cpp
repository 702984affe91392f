#include "drawing/pictures/bitmaps.h"

#include "common/errors.h"
#include "drawing/geometry/rounding.h"

namespace orv {

QRegion zwdCreateRegion(const QImage& image, TRgb color, uint8_t redTolerance,
                        uint8_t greenTolerance, uint8_t blueTolerance) {
  const QImage pixels = image.convertToFormat(QImage::Format_RGB32);
  const auto hasColor = [&](QRgb pixel) {
    const auto within = [](int value, int from, int tolerance) {
      return value >= from && value <= from + tolerance;
    };
    return within(qRed(pixel), color.R, redTolerance) &&
           within(qGreen(pixel), color.G, greenTolerance) &&
           within(qBlue(pixel), color.B, blueTolerance);
  };
  std::vector<QRect> runs;
  for (int y = 0; y < pixels.height(); ++y) {
    const auto* const begin = reinterpret_cast<const QRgb*>(pixels.constScanLine(y));
    const auto* const end = begin + pixels.width();
    for (const QRgb* run = begin; (run = std::find_if_not(run, end, hasColor)) != end;) {
      const QRgb* const runEnd = std::find_if(run, end, hasColor);
      runs.emplace_back(static_cast<int>(run - begin), y, static_cast<int>(runEnd - run), 1);
      run = runEnd;
    }
  }
  QRegion region;
  region.setRects(runs.data(), static_cast<int>(runs.size()));
  return region;
}

QImage zwdAlphaBlendBitmaps(const QImage& image1, const QImage& image2, double alpha) {
  if (image1.size() != image2.size())
    throw Ezel(QStringLiteral("Source dimensions are not the identical."));
  QImage blended = image1.convertToFormat(QImage::Format_RGB888);
  const QImage second = image2.convertToFormat(QImage::Format_RGB888);
  for (int y = 0; y < blended.height(); ++y) {
    uchar* const row = blended.scanLine(y);
    const uchar* const other = second.constScanLine(y);
    for (int i = 0; i < 3 * blended.width(); ++i)
      row[i] = static_cast<uchar>(
          std::clamp(RoundToEven((1 - alpha) * row[i] + alpha * other[i]), 0, 255));
  }
  return blended;
}

}  // namespace orv
