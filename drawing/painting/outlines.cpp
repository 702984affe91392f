#include "drawing/painting/outlines.h"

#include <QPainter>

namespace orv::TZWDeGraphicUtils {

void Line(QPainter& painter, TPoint p1, TPoint p2) {
  painter.drawLine(p1.ToQt(), p2.ToQt());
}

void Rectangle(QPainter& painter, const TRect& r, bool fill) {
  const QBrush brush = painter.brush();
  if (!fill) painter.setBrush(Qt::NoBrush);
  painter.drawRect(r.ToQt());
  painter.setBrush(brush);
}

}  // namespace orv::TZWDeGraphicUtils
