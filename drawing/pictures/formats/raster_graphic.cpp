#include "drawing/pictures/formats/raster_graphic.h"

#include <QBuffer>
#include <QImageReader>
#include <QPainter>

#include "base/little_endian.h"
#include "drawing/pictures/formats/pcx_reader.h"
#include "drawing/pictures/formats/picture_formats.h"

namespace orv {
namespace {

QImage WithoutColor(const QImage& image, TColor color) {
  QImage keyed = image.convertToFormat(QImage::Format_ARGB32);
  const TRgb rgb = ColorToRGB(color);
  const QRgb key = qRgb(rgb.R, rgb.G, rgb.B);
  for (int y = 0; y < keyed.height(); ++y) {
    QRgb* const line = reinterpret_cast<QRgb*>(keyed.scanLine(y));
    std::replace(line, line + keyed.width(), key, QRgb{0});
  }
  return keyed;
}

QImage OnWhite(const QImage& image) {
  QImage opaque(image.size(), QImage::Format_RGB32);
  opaque.fill(Qt::white);
  QPainter(&opaque).drawImage(0, 0, image);
  return opaque;
}

QByteArray Encoded(const QImage& image, const char* format) {
  QByteArray bytes;
  QBuffer buffer(&bytes);
  buffer.open(QIODevice::WriteOnly);
  image.save(&buffer, format);
  return bytes;
}

}  // namespace

void TRasterGraphic::TakeImage(const QImage& image, const QByteArray& format) {
  FImage = image;
  FFormat = format;
  if (image.hasAlphaChannel()) TGraphic::SetTransparent(true);
  FVisible = {};
}

void TRasterGraphic::SetImage(const QImage& image) {
  TakeImage(image, "bmp");
}

void TRasterGraphic::SetTransparentColor(TColor value) {
  FTransparentColor = value;
  FVisible = {};
}

void TRasterGraphic::SetTransparent(bool value) {
  TGraphic::SetTransparent(value);
  FVisible = {};
}

QString TRasterGraphic::ClassName() const {
  const TPictureFormat* const format = GraphicClassForExtension(QString::fromLatin1(FFormat));
  return format ? format->ClassName : QStringLiteral("TPngImage");
}

std::unique_ptr<TGraphic> TRasterGraphic::Clone() const {
  return std::make_unique<TRasterGraphic>(*this);
}

void TRasterGraphic::Load(const QByteArray& file) {
  if (IsPcx(file)) return TakeImage(ReadPcx(file), "pcx");
  QBuffer buffer;
  buffer.setData(file);
  buffer.open(QIODevice::ReadOnly);
  QImageReader reader(&buffer);
  const QByteArray format = reader.format();
  const QImage image = reader.read();
  if (image.isNull()) throw EInvalidGraphic(reader.errorString());
  TakeImage(image, format);
}

TGraphic::Stored TRasterGraphic::Store() const {
  if (!IsBitmap() || FImage.hasAlphaChannel()) return {"TPngImage", Encoded(FImage, "png")};
  // A bitmap has its size before it.
  const QByteArray file = Encoded(FImage, "bmp");
  QByteArray data(sizeof(uint32_t), Qt::Uninitialized);
  base::StoreLe<uint32_t>(data.data(), static_cast<uint32_t>(file.size()));
  return {"TBitmap", data + file};
}

const QImage& TRasterGraphic::Visible() const {
  if (!FVisible.isNull()) return FVisible;
  if (FImage.hasAlphaChannel()) {
    FVisible = Transparent() ? FImage : OnWhite(FImage);
  } else {
    FVisible = Transparent() && IsBitmap() ? WithoutColor(FImage, FTransparentColor) : FImage;
  }
  return FVisible;
}

void TRasterGraphic::Draw(QPainter& painter, const QRectF& target) const {
  painter.drawImage(target, Visible());
}

}  // namespace orv
