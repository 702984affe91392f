#include "model/objects/lines/poly_polygon.h"

#include "drawing/xml/xml_values.h"

namespace orv {

void TzelCustomPolyPolygon::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                                  const TzelDeviceCapsInfo* device) {
  const TPainterState state(canvas);
  RotateGDI(canvas, rotation, x, y, zoom);
  PaintFigure(canvas, {x, y, zoom}, TInk::Of(*this, zoom), Qt::OddEvenFill, device);
}

const TZWDeShapeClass TzelPolyPolygon::kClass{
    "TzelPolyPolygon", [] { return ShapePtr(MakeShape<TzelPolyPolygon>()); }};

void TzelPolyPolygon::LoadFromXML(pugi::xml_node node, bool keepID) {
  Changing();
  const TShapeUpdate update(*this);
  TzelCustomPolyPolygon::LoadFromXML(node, keepID);
  SetCombined(xml::ReadBool(node, "Combined", Combined()));
}

void TzelPolyPolygon::SaveToXML(pugi::xml_node node) const {
  TzelCustomPolyPolygon::SaveToXML(node);
  xml::Write(node, "Combined", Combined());
}

const TPropertyTable& TzelPolyPolygon::Published() const {
  using T = TzelPolyPolygon;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Combined, &T::SetCombined>("Combined", "Boolean", "", kBooleanNames)};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomPolyPolygon::Published()};
  return kTable;
}

}  // namespace orv
