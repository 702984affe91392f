#include "model/objects/outlines/ink.h"

#include <QPaintEngine>

#include "drawing/painting/extended_pen.h"

namespace orv {

TInk TInk::Of(const TZWDeShapeBase& shape, double zoom) {
  TInk ink;
  if (shape.HasBrush()) ink.Brush = shape.Brush().ToQBrush();
  if (!shape.HasPen()) return ink;
  ink.Pen = CreateExtendedPen(shape.Pen(), zoom, TzelLineShape::zelLshRounded);
  ink.Mode = shape.Pen().Mode();
  return ink;
}

void TInk::Draw(QPainter& canvas, const QPainterPath& path, const TzelDeviceCapsInfo* device,
                TSmoothing::TEdges edges) const {
  canvas.setPen(Pen);
  canvas.setBrush(Brush);
  if (Mode == TPenMode::pmCopy || !canvas.paintEngine()->hasFeature(QPaintEngine::RasterOpModes)) {
    const TSmoothing smoothing(canvas, device, edges);
    return canvas.drawPath(path);
  }
  // The other pen modes combine the bits of whole pixels, so antialiasing is turned off.
  static constexpr TzelDeviceCapsInfo kWholePixels{.Technology =
                                                       TzelDeviceCapsInfo::kRasterPrinter};
  const TSmoothing smoothing(canvas, &kWholePixels);
  const QPainter::CompositionMode before = canvas.compositionMode();
  canvas.setCompositionMode(ToQt(Mode));
  canvas.drawPath(path);
  canvas.setCompositionMode(before);
}

void TInk::DrawRectangle(QPainter& canvas, const TRect& r, const TzelDeviceCapsInfo* device) const {
  TInk ink = *this;
  ink.Pen.setJoinStyle(Qt::MiterJoin);
  ink.Draw(canvas, RectanglePath(r), device, TSmoothing::TEdges::Upright);
}

void TInk::DrawLine(QPainter& canvas, const QPolygonF& points,
                    const TzelDeviceCapsInfo* device) const {
  if (!HasPen() || points.isEmpty()) return;
  if (points.size() == 1) return canvas.fillRect(QRectF(points.first(), QSizeF(1, 1)), Pen.color());
  PenAlone().Draw(canvas, PathThrough(points), device);
}

TColor FineInk(TColor color, const TzelDeviceCapsInfo* device) {
  constexpr int kMiddleGrey = 128;
  const bool hasOneInk = !IsScreen(device) && device->BitsPixel == 1;
  return hasOneInk && color != clNone && qGray(ToQColor(color).rgb()) < kMiddleGrey ? clBlack
                                                                                    : color;
}

QPainterPath RectanglePath(const TRect& r) {
  QPainterPath path;
  path.addRect(r.ToQt());
  return path;
}

QPainterPath EllipsePath(const TRect& r) {
  QPainterPath path;
  path.addEllipse(r.ToQt());
  return path;
}

QPainterPath PathThrough(const QPolygonF& points) {
  QPainterPath path;
  path.addPolygon(points);
  return path;
}

void CrossOut(QPainter& canvas, const TRect& r, const TzelDeviceCapsInfo* device) {
  QPainterPath cross(QPoint(r.Left, r.Top));
  cross.lineTo(r.Right, r.Bottom);
  cross.moveTo(r.Right, r.Top);
  cross.lineTo(r.Left, r.Bottom);
  TInk{.Pen = ThinPen(clBlack), .Brush = {}}.Draw(canvas, cross, device);
}

}  // namespace orv
