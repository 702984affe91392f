#include "drawing/pictures/formats/raster_graphic.h"

#include <QBuffer>
#include <QPainter>

#include "base/little_endian.h"
#include "drawing/pictures/formats/picture_formats.h"

namespace orv {
namespace {

constexpr int64_t kMostSmoothedDots = 4'000'000;

int64_t PixelsOf(QSize size) {
  return int64_t{size.width()} * size.height();
}

// Returns how many device pixels the target has, up to `most`.
QSize DotsOf(const QPainter& painter, const QRectF& target, QSize most) {
  const QTransform t = painter.deviceTransform();
  const QSizeF dots(std::abs(target.width()) * std::hypot(t.m11(), t.m12()),
                    std::abs(target.height()) * std::hypot(t.m21(), t.m22()));
  return dots.boundedTo(most).toSize();
}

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
  FFile = nullptr;
  if (image.hasAlphaChannel()) TGraphic::SetTransparent(true);
  ForgetDrawn();
}

void TRasterGraphic::SetImage(const QImage& image) {
  TakeImage(image, "bmp");
}

void TRasterGraphic::SetTransparentColor(TColor value) {
  FTransparentColor = value;
  ForgetDrawn();
}

void TRasterGraphic::SetTransparent(bool value) {
  TGraphic::SetTransparent(value);
  ForgetDrawn();
}

QString TRasterGraphic::ClassName() const {
  const TPictureFormat* const format = GraphicClassForExtension(QString::fromLatin1(FFormat));
  return format ? format->ClassName : QStringLiteral("TPngImage");
}

std::unique_ptr<TGraphic> TRasterGraphic::Clone() const {
  return std::make_unique<TRasterGraphic>(*this);
}

void TRasterGraphic::Load(const QByteArray& file) {
  auto loaded = ReadImageFile(file);
  TakeImage(loaded->Image, loaded->Format);
  FFile = std::move(loaded);
}

TGraphic::Stored TRasterGraphic::Store() const {
  if (!IsBitmap() || FImage.hasAlphaChannel()) return {"TPngImage", Encoded(FImage, "png")};
  // The size of a bitmap is stored in front of it.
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

void TRasterGraphic::ForgetDrawn() {
  FVisible = {};
  FReduced = {};
}

const QImage& TRasterGraphic::Reduced(QSize size, Qt::TransformationMode mode) const {
  if (FReduced.size() == size && FReducedMode == mode) return FReduced;
  FReducedMode = mode;
  // Smooth scaling first converts every pixel to four bytes, so a huge picture is reduced to fewer
  // pixels before.
  constexpr int kSamples = 4;
  const bool isThinned = FImage.depth() < 32 && PixelsOf(Size()) > 4 * kMostSmoothedDots;
  const QImage source = isThinned ? Visible().scaled(Size().boundedTo(size * kSamples)) : Visible();
  return FReduced = source.scaled(size, Qt::IgnoreAspectRatio, mode);
}

void TRasterGraphic::Draw(QPainter& painter, const QRectF& target) const {
  const QSize dots = DotsOf(painter, target, Size());
  const bool isSmooth = painter.testRenderHint(QPainter::SmoothPixmapTransform);
  const bool isReduced = !dots.isEmpty() && 2 * PixelsOf(dots) <= PixelsOf(Size()) &&
                         (!isSmooth || PixelsOf(dots) <= kMostSmoothedDots);
  const auto mode = isSmooth ? Qt::SmoothTransformation : Qt::FastTransformation;
  painter.drawImage(target, isReduced ? Reduced(dots, mode) : Visible());
}

}  // namespace orv
