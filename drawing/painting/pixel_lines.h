// Fills and one-pixel lines that ignore the painter's own pen and brush.
#pragma once

#include <span>

#include "drawing/colors/color.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

void FillRect(QPainter& painter, const TRect& rect, TColor color);
void DrawPixel(QPainter& painter, TPoint p, TColor color);

// Draws a line one pixel wide through the points. The last point itself stays unpainted.
void DrawPixelLine(QPainter& painter, std::span<const TPoint> points, TColor color);
inline void DrawPixelLine(QPainter& painter, std::initializer_list<TPoint> points, TColor color) {
  DrawPixelLine(painter, std::span(points.begin(), points.size()), color);
}

// Calls `visit` for each pixel of the straight line between two points, but not for the last one.
template <typename F>
void WalkPixels(TPoint from, TPoint to, F visit) {
  const TPoint way = to - from;
  const int steps = std::max(std::abs(way.x), std::abs(way.y));
  for (int i = 0; i < steps; ++i) {
    const auto along = [&](int distance) {
      return static_cast<int>(std::lround(static_cast<double>(distance) * i / steps));
    };
    visit(TPoint{from.x + along(way.x), from.y + along(way.y)});
  }
}

}  // namespace orv
