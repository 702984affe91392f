#include "model/objects/primitives/plain_shapes.h"

#include "drawing/shapes/look_properties.h"

namespace orv {

using enum TZWDeShapeStyle;

TZWDeCustomRectangle::TZWDeCustomRectangle() {
  StoreShapeStyle(ShapeStyle() + zwssUsesBrush);
}

void TZWDeCustomRectangle::Paint(QPainter& canvas, double x, double y, double zoom,
                                 int /*rotation*/, const TzelDeviceCapsInfo* device) {
  if (GetBounds().IsEmpty()) return;
  const TRect r = AtLeastALine(TPlacement{x, y, zoom}.Box(GetBounds()));
  TInk::Of(*this, zoom).DrawRectangle(canvas, r, device);
}

const TPropertyTable& TZWDeRectangle::Published() const {
  static constexpr TPropertyTable kTable{"TZWDeRectangle", {}};
  return kTable;
}

TZWDeCustomPolyLine::TZWDeCustomPolyLine() {
  StoreShapeStyle(ShapeStyle() + zwssUsesBrush);
}

void TZWDeCustomPolyLine::Paint(QPainter& canvas, double x, double y, double zoom, int /*rotation*/,
                                const TzelDeviceCapsInfo* device) {
  TInk ink = TInk::Of(*this, zoom);
  ink.Pen.setCapStyle(Qt::SquareCap);
  ink.DrawLine(canvas, TPlacement{x, y, zoom}.Dots(GetPointArray()), device);
}

const TPropertyTable& TZWDePolyLine::Published() const {
  static constexpr TPropertyTable kTable{"TZWDePolyLine", {}};
  return kTable;
}

void TZWDeCustomPolygon::Paint(QPainter& canvas, double x, double y, double zoom, int /*rotation*/,
                               const TzelDeviceCapsInfo* device) {
  PaintPolygon(canvas, {x, y, zoom}, TInk::Of(*this, zoom), device, false);
}

const TPropertyTable& TZWDeCustomPolygon::Published() const {
  static constexpr TPublishedProperty kProperties[] = {kBrushProperty, kPenProperty};
  static constexpr TPropertyTable kTable{"TZWDeCustomPolygon", kProperties};
  return kTable;
}

TZWDePolygon::TZWDePolygon() {
  SetShapeStyle(ShapeStyle() + TZWDeShapeStyles{zwssUsesPicture, zwssUsesGradient});
}

const TPropertyTable& TZWDePolygon::Published() const {
  static constexpr TPublishedProperty kProperties[] = {kGradientProperty, kPictureStyleProperty};
  static const TPropertyTable kTable{"TZWDePolygon", kProperties, &TZWDeCustomPolygon::Published()};
  return kTable;
}

TInk TZWDeCustomPolyPolygon::FigureInk(double zoom) const {
  if (Pen().Color() != Brush().GetColor()) return TInk::Of(*this, zoom);
  if (Combined() && Brush().Style() == TBrushStyle::bsSolid) return {.Brush = Brush().ToQBrush()};
  TInk ink = TInk::Of(*this, zoom);
  ink.Pen.setWidth(1);
  return ink;
}

Qt::FillRule TZWDeCustomPolyPolygon::FillRule() const {
  return PolyFillMode == TzelPolyFillMode::zelpolyfWinding ? Qt::WindingFill : Qt::OddEvenFill;
}

void TZWDeCustomPolyPolygon::Paint(QPainter& canvas, double x, double y, double zoom,
                                   int /*rotation*/, const TzelDeviceCapsInfo* device) {
  PaintFigure(canvas, {x, y, zoom}, FigureInk(zoom), FillRule(), device);
}

const TPropertyTable& TZWDeCustomPolyPolygon::Published() const {
  static const TPropertyTable kTable{"TZWDeCustomPolyPolygon", {}, &TZWDePackage::Published()};
  return kTable;
}

}  // namespace orv
