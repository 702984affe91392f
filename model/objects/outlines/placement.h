// Where the page lies on a canvas: internal units are zoomed and then shifted.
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
  // The points on whole dots. Neighbours that fall on one dot count once.
  QPolygonF Dots(std::span<const TPointF> points) const {
    QPolygonF dots;
    for (const TPointF p : points) {
      const QPointF dot = Dot(p);
      if (dots.isEmpty() || dots.last() != dot) dots += dot;
    }
    return dots;
  }
};

// The rectangle, one dot wider when it has no width, else one dot higher when it has no height.
inline TRect AtLeastALine(TRect r) {
  if (r.Width() == 0) {
    ++r.Right;
  } else if (r.Height() == 0) {
    ++r.Bottom;
  }
  return r;
}

}  // namespace orv
