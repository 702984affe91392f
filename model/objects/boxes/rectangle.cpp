#include "model/objects/boxes/rectangle.h"

#include "drawing/geometry/angles.h"
#include "drawing/xml/lengths.h"
#include "model/objects/outlines/nearness.h"

namespace orv {

using enum TZWDeShapeStyle;

TzelCustomRectangle::TzelCustomRectangle() {
  SetShapeStyle(ShapeStyle() + TZWDeShapeStyles{zwssCanRotate, zwssUsesBrush, zwssUsesGradient} -
                zwssUsesPicture);
}

void TzelCustomRectangle::SetRoundedRadius(float value) {
  if (value >= 0) SetRecorded(*this, FRoundedRadius, value, "RoundedX");
}

Qt::CursorShape TzelCustomRectangle::GetCursor(const TZWDeHitTest& hit) const {
  const bool isOnEdge = hit.HitType == TZWDeHitType::zwhtPoint &&
                        hit.State == TZWDeShapeHitState::zwhsSelected &&
                        hit.PartIndex >= box::kCornerCount;
  if (!isOnEdge) return TBoxShape::GetCursor(hit);
  const TZWDeSizeRotation quarter = TZWDeUtils::Quadrant(Rotation());
  const bool isUpright =
      quarter == TZWDeSizeRotation::zwsrSouthWest || quarter == TZWDeSizeRotation::zwsrNorthEast;
  const bool isTopOrBottom = hit.PartIndex % 2 == 0;
  return isUpright == isTopOrBottom ? Qt::SizeVerCursor : Qt::SizeHorCursor;
}

void TzelCustomRectangle::TurnCanvas(QPainter& canvas, TPlacement place, int printRotation) const {
  SetRotationMatrix(canvas, std::fmod(double{Rotation()} + printRotation, 360), place.X, place.Y,
                    place.Zoom);
}

void TzelCustomRectangle::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                                const TzelDeviceCapsInfo* device) {
  const TPlacement place{x, y, zoom};
  const TPainterState state(canvas);
  TurnCanvas(canvas, place, rotation);
  const TRect r = place.Box(GetBounds());
  const double radius =
      RoundToEven(2 * FRoundedRadius * CoordsPixelsPerMMConvertValue * zoom) / 2.0;
  QPainterPath outline;
  outline.addRoundedRect(r.ToQt(), radius, radius);

  if (HasFilling()) PaintFilling(canvas, outline, r, zoom, device, IsGreyed());
  const TInk ink = TInk::Shown(*this, zoom);
  if (radius > 0 && !r.IsEmpty()) {
    ink.Draw(canvas, outline, device);
  } else {
    ink.DrawRectangle(canvas, r, device);
  }
}

void TzelCustomRectangle::LoadFromXML(pugi::xml_node node, bool keepID) {
  Changing();
  const TShapeUpdate update(*this);
  TBoxShape::LoadFromXML(node, keepID);
  LoadBoundsFromXML(node);
}

void TzelCustomRectangle::SaveToXML(pugi::xml_node node) const {
  TBoxShape::SaveToXML(node);
  SaveBoundsToXML(node);
}

void TzelCustomRectangle::LoadBoundsFromXML(pugi::xml_node node) {
  const TShapeUpdate update(*this);
  const TRectF bounds = xml::ReadRect(node.child("Rect"));
  FRoundedRadius = xml::ReadReal(node.child("Rect"), "Radius", 0.0f);
  SetBounds(bounds);
  // SetBounds calculates the right and bottom edges from width and height, which adds a rounding
  // error.
  if (IsNear(GetBounds(), bounds)) SetBox(bounds);
  Changed();
}

void TzelCustomRectangle::SaveBoundsToXML(pugi::xml_node node) const {
  const pugi::xml_node rect = node.append_child("Rect");
  xml::WriteRect(rect, GetBounds());
  if (FRoundedRadius > 0) xml::Write(rect, "Radius", FRoundedRadius);
}

const TPublishedProperty* TzelCustomRectangle::FindUndoProperty(QStringView name) const {
  using T = TzelCustomRectangle;
  static constexpr TPublishedProperty kUndo[] = {
      Undoable<&T::RoundedRadius, &T::SetRoundedRadius>("RoundedX")};
  return FindUndo(kUndo, name, TBoxShape::FindUndoProperty(name));
}

const TPropertyTable& TzelCustomRectangle::Published() const {
  static constexpr TPublishedProperty kProperties[] = {kInvisibleProperty<TzelPrintableObject>,
                                                       kQuillanNameProperty<TzelPrintableObject>};
  static const TPropertyTable kTable{"TzelCustomRectangle", kProperties, &TBoxShape::Published()};
  return kTable;
}

const TZWDeShapeClass TzelRectangle::kClass{"TzelRectangle",
                                            [] { return ShapePtr(MakeShape<TzelRectangle>()); }};

TzelRectangle::TzelRectangle() {
  SetShapeStyle(ShapeStyle() + TZWDeShapeStyles{zwssUsesPicture, zwssPictureColorSplit});
  Brush().SetStyle(TBrushStyle::bsClear);
}

void TzelRectangle::PenChanged() {
  TzelCustomRectangle::PenChanged();
  FVerticalPen.Assign(Pen());
}

void TzelRectangle::LoadFromXML(pugi::xml_node node, bool keepID) {
  TzelCustomRectangle::LoadFromXML(node, keepID);
  if (const pugi::xml_node pen = node.child("Pen2")) FVerticalPen.LoadFromXML(pen);
}

void TzelRectangle::SaveToXML(pugi::xml_node node) const {
  TzelCustomRectangle::SaveToXML(node);
  FVerticalPen.SaveToXML(node.append_child("Pen2"));
}

const TPropertyTable& TzelRectangle::Published() const {
  using T = TzelRectangle;
  static constexpr TPublishedProperty kProperties[] = {
      kBrushProperty,
      kColorManagementProperty<TzelPrintableObject>,
      kGradientProperty,
      kPenProperty,
      kPictureStyleProperty,
      Publish<&T::RoundedRadius, &T::SetRoundedRadius>("RoundedRadius", "Single"),
      Publish<&T::GetVerticalPen>("VerticalPen", "TZWDeShapePen")};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomRectangle::Published()};
  return kTable;
}

}  // namespace orv
