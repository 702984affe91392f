#include "drawing/painting/pixel_lines.h"

#include <QPainter>

namespace orv {

void FillRect(QPainter& painter, const TRect& rect, TColor color) {
  if (!rect.IsEmpty()) painter.fillRect(rect.ToQt(), ToQColor(color));
}

void DrawPixel(QPainter& painter, TPoint p, TColor color) {
  FillRect(painter, {p.x, p.y, p.x + 1, p.y + 1}, color);
}

void DrawPixelLine(QPainter& painter, std::span<const TPoint> points, TColor color) {
  for (size_t i = 1; i < points.size(); ++i) {
    const TPoint from = points[i - 1];
    const TPoint to = points[i];
    if (from.y == to.y) {
      // The last pixel of a line is not drawn. For a line to the left, that is the leftmost one.
      const int left = to.x >= from.x ? from.x : to.x + 1;
      FillRect(painter, {left, from.y, left + std::abs(to.x - from.x), from.y + 1}, color);
    } else if (from.x == to.x) {
      const int top = to.y >= from.y ? from.y : to.y + 1;
      FillRect(painter, {from.x, top, from.x + 1, top + std::abs(to.y - from.y)}, color);
    } else {
      WalkPixels(from, to, [&](TPoint p) { DrawPixel(painter, p, color); });
    }
  }
}

}  // namespace orv
