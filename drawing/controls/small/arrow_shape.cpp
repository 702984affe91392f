#include "drawing/controls/small/arrow_shape.h"

#include <QPainter>
#include <QtMath>

namespace orv {

TorvArrowShape::TorvArrowShape(QWidget* parent) : QWidget(parent) {
  resize(sizeHint());
}

void TorvArrowShape::SetArrowLength(int value) {
  if (value == FArrowLength) return;
  FArrowLength = value;
  SetArrowWidth(value / 2);
}

void TorvArrowShape::SetArrowAngle(double value) {
  if (std::abs(value) > 360) value = std::fmod(value, 360);
  Set(FArrowAngle, value < 0 ? value + 360 : value);
}

double TorvArrowShape::AngleOfPoints(QPoint p1, QPoint p2) {
  return QLineF(p1, p2).angle();
}

QLine TorvArrowShape::Line() const {
  const int halfWidth = width() / 2;
  const int halfHeight = height() / 2;
  const double angle = qDegreesToRadians(FArrowAngle);
  const bool pointsLeft = FArrowAngle >= 90 && FArrowAngle <= 270;
  const double slope = std::abs(std::remainder(FArrowAngle, 180));
  if (slope <= AngleOfPoints({0, height()}, {width(), 0})) {
    const int rise = static_cast<int>(std::lrint(std::sin(angle) * halfWidth));
    return {pointsLeft ? width() : 1, halfHeight + rise, pointsLeft ? 1 : width(),
            halfHeight - rise};
  }
  const double lean = std::pow(std::cos(angle), 2) * (pointsLeft ? -halfWidth : halfWidth);
  return {static_cast<int>(std::lrint(halfWidth - lean)), height(),
          static_cast<int>(std::lrint(halfWidth + lean)), 1};
}

void TorvArrowShape::DrawHead(QPainter& painter, QPoint from, QPoint tip) const {
  const QPointF along = QPointF(tip - from) / QLineF(from, tip).length();
  const QPointF base = tip - along * FArrowLength;
  const QPointF side = QPointF(along.y(), -along.x()) * FArrowWidth;
  painter.drawPolygon(QPolygon{{tip, (base + side).toPoint(), (base - side).toPoint()}});
}

void TorvArrowShape::paintEvent(QPaintEvent*) {
  using enum TorvArrowExtremity;
  QPainter painter(this);
  painter.setPen(FPen);
  painter.setBrush(FBrush);
  const QLine line = Line();
  painter.drawLine(line);
  if (line.isNull()) return;
  if (FArrowExtremity == orvaeRight || FArrowExtremity == orvaeBoth)
    DrawHead(painter, line.p1(), line.p2());
  if (FArrowExtremity == orvaeLeft || FArrowExtremity == orvaeBoth)
    DrawHead(painter, line.p2(), line.p1());
}

}  // namespace orv
