#include "drawing/pictures/formats/graphic.h"

#include <QImageReader>
#include <QPainter>
#include <QPixelFormat>

#include "base/little_endian.h"
#include "common/text/translate.h"
#include "drawing/pictures/formats/vector_graphic.h"

namespace orv {

void TGraphic::LoadStored(const QByteArray& data) {
  constexpr qsizetype kSizeBytes = 4;
  const qsizetype stated = data.size() > kSizeBytes ? base::LoadLe<uint32_t>(data.constData()) : 0;
  // The stated size of a metafile may include its own four bytes.
  const bool sized = stated > 0 && (stated == data.size() - kSizeBytes || stated == data.size());
  Load(sized ? data.sliced(kSizeBytes) : data);
}

QImage TGraphic::Render(QSize size) const {
  QImage image(size, QImage::Format_ARGB32_Premultiplied);
  if (image.isNull()) return image;
  image.fill(Qt::transparent);
  QPainter painter(&image);
  painter.setRenderHints(QPainter::Antialiasing | QPainter::SmoothPixmapTransform);
  Draw(painter, QRectF(QPointF(), size));
  return image;
}

QImage TGraphic::RenderForWork() const {
  constexpr double kMostPixels = 16'000'000, kMostSeconds = 3;
  const double pixels = static_cast<double>(Size().width()) * Size().height();
  const double excess = std::sqrt(std::max(pixels / kMostPixels, SecondsToDraw() / kMostSeconds));
  return Render(excess > 1 ? (Size() / excess).expandedTo({1, 1}) : Size());
}

void ThrowIncompletePicture() {
  throw EInvalidGraphic(QStringLiteral("The picture's data is incomplete"));
}

void ThrowDamagedDrawing() {
  throw EInvalidGraphic(Tr("The drawing is damaged or of another format"));
}

void ThrowDrawingTooComplex() {
  throw EInvalidGraphic(Tr("The drawing is too complex"));
}

void CheckDataFills(QSize size, qsizetype bytes, int mostPixelsPerByte) {
  if (int64_t{size.width()} * size.height() > int64_t{bytes} * mostPixelsPerByte)
    ThrowIncompletePicture();
}

QImage AllocateImage(QSize size, QImage::Format format) {
  const int64_t bits =
      int64_t{size.width()} * size.height() * QImage::toPixelFormat(format).bitsPerPixel();
  const bool fits = bits / 8 <= int64_t{QImageReader::allocationLimit()} * 1024 * 1024;
  QImage image = fits ? QImage(size, format) : QImage();
  if (image.isNull()) throw EInvalidGraphic(Tr("The picture is too large"));
  image.fill(0);
  return image;
}

}  // namespace orv
