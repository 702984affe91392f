#include "drawing/controls/borders/frames.h"

#include <QPainter>
#include <QPainterPath>

#include "base/scope_guard.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {
namespace {

void Stroke(QPainter& painter, std::initializer_list<TPoint> points, TColor color, int width) {
  if (width <= 1) return DrawPixelLine(painter, points, color);
  QPolygon polygon;
  for (const TPoint p : points) polygon << p.ToQt();
  painter.setPen(QPen(ToQColor(color), width, Qt::SolidLine, Qt::FlatCap, Qt::MiterJoin));
  painter.drawPolyline(polygon);
}

}  // namespace

void zwdFrame3D(QPainter& painter, TRect& rect, TColor topColor, TColor bottomColor, int width,
                int corner, bool force) {
  if (rect.IsEmpty()) return;
  const auto [left, top] = rect.TopLeft();
  const int right = rect.Right - 1;
  const int bottom = rect.Bottom - 1;
  rect = rect.Grown(-1);
  if (right == left || bottom == top)
    return FillRect(painter, {left, top, right + 1, bottom + 1}, bottomColor);

  const QPen pen = painter.pen();
  const base::ScopeGuard restore([&] { painter.setPen(pen); });
  const int cut = std::max(0, std::min({corner / 2, right - left, bottom - top}));
  if (force || topColor != clNone)
    Stroke(painter,
           {{left + cut, bottom},
            {left, bottom - cut},
            {left, top + cut},
            {left + cut, top},
            {right - cut, top}},
           topColor, width);
  if (force || bottomColor != clNone)
    Stroke(painter,
           {{right - cut, top},
            {right, top + cut},
            {right, bottom - cut},
            {right - cut, bottom},
            {left + cut - 1, bottom}},
           bottomColor, width);
}

void zwdRoundRect(QPainter& painter, TRect& rect, TColor color1, TColor color2, int count) {
  const QPen pen = painter.pen();
  const base::ScopeGuard restore([&] { painter.setPen(pen); });
  constexpr int kDegree = 16;
  for (int i = 0; i < count && !rect.IsEmpty(); ++i) {
    const QRect ring(rect.Left, rect.Top, rect.Width() - 1, rect.Height() - 1);
    painter.setPen(ToQColor(color2));
    painter.drawArc(ring, 225 * kDegree, 180 * kDegree);
    painter.setPen(ToQColor(color1));
    painter.drawArc(ring, 45 * kDegree, 180 * kDegree);
    rect = rect.Grown(-1);
  }
}

void zwdFillCorners(QPainter& painter, const TRect& rect, TColor color, int cornerSize) {
  if (rect.IsEmpty()) return;
  QPainterPath corners;
  corners.addRect(rect.ToQt());
  corners.addRoundedRect(rect.ToQt(), cornerSize / 2.0, cornerSize / 2.0);
  painter.fillPath(corners, ToQColor(color));
}

void zwdFillWithColors(QPainter& painter, const TRect& rect, TColor backColor, TColor foreColor) {
  FillRect(painter, rect, backColor);
  if (backColor != foreColor)
    painter.fillRect(rect.ToQt(), QBrush(ToQColor(foreColor), Qt::Dense4Pattern));
}

void zwdDrawFocusRect(QPainter& painter, const TRect& rect, TColor color) {
  const TRect outline(rect.Left, rect.Top, rect.Right - 1, rect.Bottom - 1);
  if (outline.IsEmpty()) return;
  const QPainter::CompositionMode mode = painter.compositionMode();
  painter.setCompositionMode(QPainter::RasterOp_NotSourceAndNotDestination);
  const base::ScopeGuard restore([&] { painter.setCompositionMode(mode); });
  int place = 0;
  const std::array<TPoint, 4> corners = outline.RectToArray();
  for (size_t i = 0; i < corners.size(); ++i) {
    WalkPixels(corners[i], corners[(i + 1) % 4], [&](TPoint p) {
      if (place++ % 2 == 0) DrawPixel(painter, p, color);
    });
  }
}

}  // namespace orv
