// The position of the page on a canvas. Internal units are multiplied by the zoom and then moved.
#pragma once

#include <QPolygonF>
#include <span>

#include "drawing/geometry/convert.h"

namespace orv {

struct TPlacement {
  double X = 0;
  double Y = 0;
  double Zoom = 1;

  QPointF Exact(TPointF p) const { return {X + Zoom * p.x, Y + Zoom * p.y}; }

  // The functions below round to whole dots of the device.
  QPoint Dot(TPointF p) const {
    const QPointF exact = Exact(p);
    return {RoundToEven(exact.x()), RoundToEven(exact.y())};
  }
  TRect Box(const TRectF& r) const {
    const QPoint topLeft = Dot(r.TopLeft());
    const QPoint bottomRight = Dot(r.BottomRight());
    return {topLeft.x(), topLeft.y(), bottomRight.x(), bottomRight.y()};
  }
  // Converts the points to whole dots. Successive points with the same position are only included
  // once.
  QPolygonF Dots(std::span<const TPointF> points) const {
    QPolygonF dots;
    for (const TPointF p : points) {
      const QPointF dot = Dot(p);
      if (dots.isEmpty() || dots.last() != dot) dots += dot;
    }
    return dots;
  }
};

// Returns the rectangle with a width or height of at least one dot.
inline TRect AtLeastALine(TRect r) {
  if (r.Width() == 0) {
    ++r.Right;
  } else if (r.Height() == 0) {
    ++r.Bottom;
  }
  return r;
}

}  // namespace orv
