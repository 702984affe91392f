#include "model/objects/boxes/arc.h"

#include "drawing/geometry/angles.h"
#include "drawing/geometry/polygons.h"
#include "drawing/xml/xml_values.h"
#include "model/objects/outlines/point_line.h"

namespace orv {

using enum TZWDeShapeStyle;
using enum TzelArcStyle;

namespace {

constexpr double kTurn = 360;

// Converts any angle to the same angle between 0 and 360 degrees.
double Reduced(double angle) {
  const double rest = std::fmod(angle, kTurn);
  return rest < 0 ? rest + kTurn : rest;
}

double Sweep(double from, double to) {
  const double sweep = Reduced(Reduced(to) - Reduced(from));
  return sweep == 0 ? kTurn : sweep;
}

TPointF PointAtAngle(const TRectF& r, double angle) {
  const double radians = Reduced(angle) * PiRadian;
  return r.Center() +
         TPointF(std::cos(radians) * r.Width() / 2, -std::sin(radians) * r.Height() / 2);
}

}  // namespace

const TZWDeShapeClass TzelArc::kClass{"TzelArc", [] { return ShapePtr(MakeShape<TzelArc>()); }};

TzelArc::TzelArc() {
  SetShapeStyle(ShapeStyle() + zwssUsesControls - zwssUsesGradient);
  UpdateExtraHandles();
  InsertControl(std::make_unique<TZWDeControl>());
  InsertControl(std::make_unique<TZWDeControl>());
}

void TzelArc::SetAngle(float& angle, int value, const char* name) {
  if (value != RoundToEven(angle))
    SetRecorded(*this, angle, static_cast<float>(value), name, [this] { UpdateControlCoords(); });
}

void TzelArc::SetStyle(TzelArcStyle value) {
  if (std::exchange(FStyle, value) != value) Changed();
}

void TzelArc::UpdateControlCoords() {
  const TRectF r = GetBounds();
  const TShapeUpdate update(*this);
  const TNotifyLock lock(*this);
  const TControlUpdate controlUpdate(*this);
  if (Control1()) Control1()->SetValue(PointAtAngle(r, FStartAngle) - r.TopLeft());
  if (Control2()) Control2()->SetValue(PointAtAngle(r, FEndAngle) - r.TopLeft());
}

float TzelArc::AngleOfControl(TPointF position) const {
  const TRectF r = GetBounds();
  TPointF way = position - TPointF(r.Width() / 2, r.Height() / 2);
  // The angles refer to a circle, and the ellipse is that circle stretched.
  if (!r.IsEmpty()) way.x *= r.Height() / r.Width();
  return static_cast<float>(TZWDeUtils::AngleOfPoint(way));
}

void TzelArc::ControlChanged(TZWDeControl& control) {
  if (InControlUpdate()) return;
  (&control == Control1() ? FStartAngle : FEndAngle) = AngleOfControl(control.GetValue());
  UpdateControlCoords();
}

void TzelArc::PointChanged(TZWDePoint& point) {
  if (InPointUpdate()) return;
  const TShapeUpdate update(*this);
  TzelCustomEllipse::PointChanged(point);
  UpdateControlCoords();
}

void TzelArc::Resize(float width, float height) {
  const TShapeUpdate update(*this);
  TzelCustomEllipse::Resize(width, height);
  UpdateControlCoords();
}

void TzelArc::SetRotation(float value) {
  if (value == Rotation()) return;
  RecordChange(*this, "Rotation", [&] {
    StoreRotation(0);
    // An angle of exactly 45 degrees must not exchange width and height in either direction, so
    // that turning back restores the frame.
    if (std::abs(std::remainder(value, 180)) > 45) SetBox(TZWDeUtils::RotateRect(GetBounds(), 90));
    FStartAngle = static_cast<float>(Reduced(double{FStartAngle} + value));
    FEndAngle = static_cast<float>(Reduced(double{FEndAngle} + value));
    UpdateControlCoords();
  });
}

TDPointArray TzelArc::GenerateArcPoints() const {
  const TRectF r = GetBounds();
  const int start = RoundToEven(Reduced(FStartAngle));
  const int count = RoundToEven(Sweep(start, RoundToEven(Reduced(FEndAngle))));
  TDPointArray points;
  for (int degree = start; degree <= start + count; ++degree)
    points.push_back(PointAtAngle(r, degree));
  return points;
}

TRectF TzelArc::ArcBounds() const {
  return TZWDeUtils::Rect(GenerateArcPoints());
}

int TzelArc::ControlAt(TPointF p, float fuzz) const {
  return TzelCustomEllipse::ControlAt(p - GetBounds().TopLeft(), fuzz);
}

bool TzelArc::PointOnShape(TPointF p, float fuzz, bool editing) const {
  return GetBounds().IsEmpty() ? TzelCustomEllipse::PointOnShape(p, fuzz, editing)
                               : line::IsNear(GenerateArcPoints(), p, fuzz);
}

bool TzelArc::InRect(const TRectF& r) const {
  const TRectF frame = GetBounds();
  if (frame.IsEmpty()) return line::Touches(std::array{frame.TopLeft(), frame.BottomRight()}, r);
  TDPointArray outline = GenerateArcPoints();
  if (FStyle == zelasPie) outline.push_back(frame.Center());
  if (FStyle != zelasArc) outline.push_back(outline.front());
  return line::Touches(outline, r);
}

QPainterPath TzelArc::PathIn(const TRect& r, double startAngle, double endAngle) const {
  const QRectF frame = r.ToQt();
  QPainterPath path(frame.center());
  if (FStyle != zelasPie) path.arcMoveTo(frame, Reduced(startAngle));
  path.arcTo(frame, Reduced(startAngle), Sweep(startAngle, endAngle));
  if (FStyle != zelasArc) path.closeSubpath();
  return path;
}

void TzelArc::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                    const TzelDeviceCapsInfo* device) {
  const TRect r = TPlacement{x, y, zoom}.Box(GetBounds());
  if (r.Width() == 0 && r.Height() == 0) return;
  const TPainterState state(canvas);
  SetRotationMatrix(canvas, rotation, x, y, zoom);
  const TInk ink = TInk::Shown(*this, zoom);
  (FStyle == zelasArc ? ink.PenAlone() : ink)
      .Draw(canvas, PathIn(AtLeastALine(r), FStartAngle, FEndAngle), device);
}

void TzelArc::DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                            const TZWDeSelectionData& data, double zoom) {
  const TSelectionPainter selection(canvas, {x, y, zoom}, drag, data);
  const TRectF r = GetBounds();
  const auto dragged = [&](float angle, int index) {
    const TPointF offset = selection.OffsetOf(TZWDePointType::zwptControl, index);
    return offset == TPointF() ? angle
                               : AngleOfControl(PointAtAngle(r, angle) - r.TopLeft() + offset);
  };
  const TPointF cornerMove = selection.OffsetOf(TZWDePointType::zwptPoint, drag.PartIndex);
  selection.Figure(box::Dragged(r, drag.PartIndex, cornerMove), [&](const TRect& dots) {
    return PathIn(dots, dragged(FStartAngle, 0), dragged(FEndAngle, 1));
  });
  selection.PointHandles(*this);
  selection.ControlHandle(PointAtAngle(r, FStartAngle));
  selection.ControlHandle(PointAtAngle(r, FEndAngle));
}

void TzelArc::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TzelCustomEllipse::LoadFromXML(node, keepID);
  FStyle = xml::ReadOrdinal(node, "Style", zelasArc, zelasChord);
}

void TzelArc::SaveToXML(pugi::xml_node node) const {
  TzelCustomEllipse::SaveToXML(node);
  xml::Write(node, "Style", FStyle);
}

void TzelArc::LoadBoundsFromXML(pugi::xml_node node) {
  const TShapeUpdate update(*this);
  if (const pugi::xml_node rect = node.child("Rect")) {
    FStartAngle = xml::ReadReal(rect, "Start_angle", 0.0f);
    FEndAngle = xml::ReadReal(rect, "End_angle", 0.0f);
  }
  TzelCustomEllipse::LoadBoundsFromXML(node);
  UpdateControlCoords();
}

void TzelArc::SaveBoundsToXML(pugi::xml_node node) const {
  TzelCustomEllipse::SaveBoundsToXML(node);
  xml::Write(node.child("Rect"), "Start_angle", FStartAngle);
  xml::Write(node.child("Rect"), "End_angle", FEndAngle);
}

const TPublishedProperty* TzelArc::FindUndoProperty(QStringView name) const {
  // Undo stores the angle itself, because the getter rounds an angle that was dragged.
  constexpr auto kSave = &TzelArc::SaveBoundsToXML;
  constexpr auto kLoad = &TzelArc::LoadBoundsFromXML;
  static constexpr TPublishedProperty kUndo[] = {UndoableState<"Start_angle", kSave, kLoad>(),
                                                 UndoableState<"End_angle", kSave, kLoad>(),
                                                 UndoableState<"Rotation", kSave, kLoad>()};
  return FindUndo(kUndo, name, TzelCustomEllipse::FindUndoProperty(name));
}

const TPropertyTable& TzelArc::Published() const {
  using T = TzelArc;
  static constexpr const char* kStyleNames[] = {"zelasArc", "zelasPie", "zelasChord"};
  static constexpr TPublishedProperty kProperties[] = {
      kBrushProperty, kPenProperty,
      Publish<&T::Style, &T::SetStyle>("Style", "TzelArcStyle", "", kStyleNames),
      Publish<&T::GetStartAngle, &T::SetStartAngle>("StartAngle", "Integer"),
      Publish<&T::GetEndAngle, &T::SetEndAngle>("EndAngle", "Integer")};
  static const TPropertyTable kTable{kClass.Name, kProperties, &TzelCustomEllipse::Published()};
  return kTable;
}

}  // namespace orv
