#include "drawing/pictures/formats/empty_picture.h"

#include <QPainter>

namespace orv {
namespace {

// Draws the placeholder: a mountain and a sun in a frame, crossed out.
QImage DrawEmptyPicture() {
  QImage image(580, 580, QImage::Format_RGB32);
  image.fill(Qt::white);
  QPainter painter(&image);
  painter.setRenderHint(QPainter::Antialiasing);
  const QColor gray(176, 176, 176);
  painter.setPen(QPen(gray, 20, Qt::SolidLine, Qt::RoundCap, Qt::RoundJoin));
  painter.drawRoundedRect(QRectF(60, 110, 460, 360), 24, 24);
  painter.setBrush(gray);
  painter.drawEllipse(QPointF(180, 215), 30, 30);
  painter.drawPolygon(QPolygonF{{230, 430}, {390, 240}, {470, 340}, {470, 430}});
  painter.setPen(QPen(Qt::white, 56, Qt::SolidLine, Qt::RoundCap));
  painter.drawLine(60, 520, 520, 60);
  painter.setPen(QPen(QColor(200, 60, 60), 20, Qt::SolidLine, Qt::RoundCap));
  painter.drawLine(60, 520, 520, 60);
  return image;
}

}  // namespace

const QImage& EmptyPicture() {
  static const QImage image = DrawEmptyPicture();
  return image;
}

}  // namespace orv
