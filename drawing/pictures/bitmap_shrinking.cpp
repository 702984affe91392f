#include "drawing/pictures/bitmap_shrinking.h"

namespace orv {

QImage ShrinkKeepingBlack(const QImage& image, QSize size) {
  size = size.boundedTo(image.size());
  if (size == image.size() || size.isEmpty()) return image;
  const QImage source = image.convertToFormat(QImage::Format_RGB32);
  QImage result(size, QImage::Format_RGB32);
  result.fill(Qt::white);
  for (int y = 0; y < source.height(); ++y) {
    const auto* const from = reinterpret_cast<const QRgb*>(source.constScanLine(y));
    const int64_t row = int64_t{y} * size.height() / source.height();
    auto* const to = reinterpret_cast<QRgb*>(result.scanLine(static_cast<int>(row)));
    for (int x = 0; x < source.width(); ++x)
      to[int64_t{x} * size.width() / source.width()] &= from[x];
  }
  return result;
}

}  // namespace orv
