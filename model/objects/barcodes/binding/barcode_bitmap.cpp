#include "model/objects/barcodes/binding/barcode_bitmap.h"

#include <QPainter>
#include <numbers>

namespace orv {

void TBarcodeBitmap::Fill(const TRect& r) {
  const TRect inside = r.Intersected(TRect(0, 0, Width, Height));
  if (!inside.IsEmpty()) Bars.push_back(inside);
}

void TBarcodeBitmap::MarkCorners(const TRect& zone, int length) {
  for (const TPoint p : zone.RectToArray()) {
    const int left = p.x == zone.Left ? p.x - length + 1 : p.x;
    const int top = p.y == zone.Top ? p.y - length + 1 : p.y;
    Fill({left, p.y, left + length, p.y + 1});
    Fill({p.x, top, p.x + 1, top + length});
  }
}

void TBarcodeBitmap::Grow(int by) {
  Width += 2 * by;
  Height += 2 * by;
  QuietZone = std::max(QuietZone - by, 0);
  for (TRect& r : Bars) r = r.Moved(by, by);
  for (TRect& r : Hexagons) r = r.Moved(by, by);
  Bullseye = Bullseye.Moved(by, by);
}

QImage TBarcodeBitmap::ToImage(TBarColors colors) const {
  constexpr int64_t kMostPixels = 1 << 24;
  if (IsEmpty() || int64_t{Width} * Height > kMostPixels) return {};
  QImage image(Width, Height, QImage::Format_RGB32);
  image.fill(ToQColor(colors.Background == clNone ? clWhite : colors.Background));
  QPainter canvas(&image);
  const QColor ink = ToQColor(colors.Bars);
  for (const TRect& r : Bars) canvas.fillRect(r.ToQt(), ink);
  canvas.fillPath(MaxiCodePath(*this, [](const TRect& r) { return QRectF(r.ToQt()); }), ink);
  return image;
}

QPainterPath MaxiCodePath(const TBarcodeBitmap& bitmap,
                          const std::function<QRectF(const TRect&)>& place) {
  // The hexagon stands on a corner. It is three quarters as wide as the square around it.
  constexpr double kSide = 0.375;
  constexpr double kTip = 2 * kSide * std::numbers::inv_sqrt3;
  constexpr QPointF kCorners[] = {{0, -kTip}, {kSide, -kTip / 2}, {kSide, kTip / 2},
                                  {0, kTip},  {-kSide, kTip / 2}, {-kSide, -kTip / 2}};
  constexpr int kCircles = 6;

  QPainterPath path;
  for (const TRect& square : bitmap.Hexagons) {
    const QRectF box = place(square);
    QPolygonF hexagon;
    for (const QPointF corner : kCorners)
      hexagon += box.center() + QPointF(corner.x() * box.width(), corner.y() * box.height());
    path.addPolygon(hexagon);
    path.closeSubpath();
  }
  if (bitmap.Bullseye.IsEmpty()) return path;
  const QRectF eye = place(bitmap.Bullseye);
  for (int i = 1; i <= kCircles; ++i)
    path.addEllipse(eye.center(), eye.width() / 2 * i / kCircles, eye.height() / 2 * i / kCircles);
  return path;
}

}  // namespace orv
