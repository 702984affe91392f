#include "drawing/pictures/bitmap_rotation.h"

#include <QPainter>
#include <QTransform>

#include "drawing/geometry/rounding.h"

namespace orv {

QImage RotateBitmap90(const QImage& image, int angle) {
  if (angle == 0) return image;
  const QImage deep =
      image.convertToFormat(image.hasAlphaChannel() ? QImage::Format_ARGB32 : QImage::Format_RGB32);
  return deep.transformed(QTransform().rotate(angle == 90 ? 90 : -90));
}

QImage RotateBitmapAnyAngle(const QImage& image, int angle, TColor backColor) {
  const QTransform turn = QTransform().rotate(angle);
  const double cosine = std::abs(turn.m11());
  const double sine = std::abs(turn.m12());
  QImage turned(RoundToEven(image.width() * cosine + image.height() * sine),
                RoundToEven(image.width() * sine + image.height() * cosine), QImage::Format_RGB32);
  if (turned.isNull()) return turned;
  const TRgb back = ColorToRGB(backColor);
  turned.fill(qRgb(back.R, back.G, back.B));
  QPainter painter(&turned);
  painter.setRenderHint(QPainter::SmoothPixmapTransform);
  painter.translate(turned.width() / 2.0, turned.height() / 2.0);
  painter.rotate(angle);
  painter.drawImage(QPointF(-image.width() / 2.0, -image.height() / 2.0), image);
  return turned;
}

QImage Rotation90(const QImage& image, TZWDeBitmapRotationstyle style) {
  switch (style) {
    case TZWDeBitmapRotationstyle::brs0:
      break;
    case TZWDeBitmapRotationstyle::brs90:
      return RotateBitmap90(image, 90);
    case TZWDeBitmapRotationstyle::brs180:
      return image.mirrored(true, true);
    case TZWDeBitmapRotationstyle::brs270:
      return RotateBitmap90(image, 270);
    case TZWDeBitmapRotationstyle::brsHorMirror:
      return image.mirrored(true, false);
    case TZWDeBitmapRotationstyle::brsVerMirror:
      return image.mirrored(false, true);
  }
  return image;
}

}  // namespace orv
