#include "model/objects/lines/polygon.h"

#include "drawing/xml/xml_values.h"

namespace orv {

using enum TZWDeShapeStyle;

namespace {

constexpr int kFewestCorners = 3;
constexpr int kMostCorners = 10'000;  // already looks like a circle with far fewer

}  // namespace

const TZWDeShapeClass TzelPolygon::kClass{"TzelPolygon",
                                          [] { return ShapePtr(MakeShape<TzelPolygon>()); }};

TzelPolygon::TzelPolygon() {
  SetShapeStyle(ShapeStyle() + TZWDeShapeStyles{zwssUsesPicture, zwssUsesBrush, zwssUsesGradient,
                                                zwssPictureColorSplit});
}

void TzelPolygon::SetNbSegments(int value) {
  if (value == GetNbSegments() || value < kFewestCorners) return;
  RecordChange(*this, "NbSegments", [&] {
    FNbSegments = value;
    FRegular = true;
    CalculateSegments();
  });
}

void TzelPolygon::SetRegular(bool value) {
  SetRecorded(*this, FRegular, value, "Regular", [this] {
    if (FRegular) CalculateSegments();
  });
}

void TzelPolygon::CalculateSegments() {
  const TRectF r = GetBounds();
  const double radius = r.Width() / 2.0;
  FNbSegments = std::clamp(FNbSegments, kFewestCorners, kMostCorners);
  ClearPoints();
  for (int i = 0; i < FNbSegments; ++i) {
    const double angle = 2 * std::numbers::pi * i / FNbSegments;
    const TPointF corner = r.Center() + TPointF(radius * std::cos(angle), radius * std::sin(angle));
    Add(corner.x, corner.y);
  }
}

void TzelPolygon::PointChanging(TZWDePoint& point) {
  TPolygonShape::PointChanging(point);
  if (!InUpdate()) FRegular = false;
}

void TzelPolygon::Assign(const TZWDeShapeBase& source) {
  TPolygonShape::Assign(source);
  if (const auto* const polygon = dynamic_cast<const TzelPolygon*>(&source)) {
    FNbSegments = polygon->FNbSegments;
    FRegular = polygon->FRegular;
  }
}

void TzelPolygon::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                        const TzelDeviceCapsInfo* device) {
  const TPainterState state(canvas);
  SetRotationMatrix(canvas, rotation, x, y, zoom);
  PaintPolygon(canvas, {x, y, zoom}, TInk::Shown(*this, zoom), device, IsGreyed());
}

void TzelPolygon::LoadBoundsFromXML(pugi::xml_node node) {
  FRegular = xml::ReadBool(node, "Regular", FRegular);
  FNbSegments = xml::ReadInteger(node, "NbSegments", FNbSegments);
  TPolygonShape::LoadBoundsFromXML(node);
}

void TzelPolygon::SaveBoundsToXML(pugi::xml_node node) const {
  xml::Write(node, "Regular", FRegular);
  xml::Write(node, "NbSegments", FNbSegments);
  TPolygonShape::SaveBoundsToXML(node);
}

const TPublishedProperty* TzelPolygon::FindUndoProperty(QStringView name) const {
  using T = TzelPolygon;
  static constexpr TPublishedProperty kUndo[] = {
      UndoableState<"NbSegments", &T::SaveBoundsToXML, &T::LoadBoundsFromXML>(),
      UndoableState<"Regular", &T::SaveBoundsToXML, &T::LoadBoundsFromXML>()};
  return FindUndo(kUndo, name, TPolygonShape::FindUndoProperty(name));
}

const TPropertyTable& TzelPolygon::Published() const {
  using T = TzelPolygon;
  static constexpr TPublishedProperty kProperties[] = {
      kBrushProperty,
      kColorManagementProperty<TzelPrintableObject>,
      kGradientProperty,
      kPenProperty,
      kPictureStyleProperty,
      Publish<&T::Regular, &T::SetRegular>("Regular", "Boolean", "", kBooleanNames),
      Publish<&T::GetNbSegments, &T::SetNbSegments>("NbSegments", "Integer")};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TPolygonShape::Published()};
  return kTable;
}

}  // namespace orv
