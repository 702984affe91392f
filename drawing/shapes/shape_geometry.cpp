#include "drawing/shapes/shape_geometry.h"

#include "drawing/geometry/convert.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

TPointF PlaceOn(const TRectF& r, TZWDeShapeRefPos place) {
  const TPointF middle = r.Center();
  switch (place) {
    case TZWDeShapeRefPos::zwrpBottomLeft:
      return {r.Left, r.Bottom};
    case TZWDeShapeRefPos::zwrpMidLeft:
      return {r.Left, middle.y};
    case TZWDeShapeRefPos::zwrpTopLeft:
      return {r.Left, r.Top};
    case TZWDeShapeRefPos::zwrpTopMid:
      return {middle.x, r.Top};
    case TZWDeShapeRefPos::zwrpTopRight:
      return {r.Right, r.Top};
    case TZWDeShapeRefPos::zwrpMidRight:
      return {r.Right, middle.y};
    case TZWDeShapeRefPos::zwrpBottomRight:
      return {r.Right, r.Bottom};
    case TZWDeShapeRefPos::zwrpBottomMid:
      return {middle.x, r.Bottom};
    case TZWDeShapeRefPos::zwrpMidMid:
      break;
  }
  return middle;
}

float ToMM(float units) {
  return static_cast<float>(units / double{CoordsPixelsPerMMConvertValue});
}

}  // namespace

TRectF TShapeGeometry::GetBounds() const {
  if (GetPointCount() == 0) return {};
  TRectF box = TRectF::At(GetPoint(0)->GetValue());
  for (int i = 1; i < GetPointCount(); ++i) box = box.United(GetPoint(i)->GetValue());
  return box;
}

TRectF TShapeGeometry::GetRotatedBounds() const {
  return TZWDeUtils::RotateRectToScreen(GetBounds(), BoundsAngle(), RotationPoint());
}

TRectF TShapeGeometry::CalculateExtent() const {
  const TRectF bounds = GetBounds();
  TRectF extent = bounds;
  if (BoundsAngle() != 0) {
    // Hit tests rotate about the centre, whatever the shape's rotation point is.
    extent = extent.United(GetRotatedBounds())
                 .United(TZWDeUtils::RotateRect2(bounds, BoundsAngle(), bounds.Center()));
  }
  for (int i = 0; i < GetControlCount(); ++i) extent = extent.United(GetControl(i)->GetValue());
  return extent.Grown(OutlineMargin() + 1);
}

float TShapeGeometry::GetLeft() const {
  return ToMM(GetBounds().Left);
}
float TShapeGeometry::GetTop() const {
  return ToMM(GetBounds().Top);
}
float TShapeGeometry::GetRight() const {
  return ToMM(GetBounds().Right);
}
float TShapeGeometry::GetBottom() const {
  return ToMM(GetBounds().Bottom);
}

void TShapeGeometry::SetLeft(float mm) {
  MoveEdge(&TRectF::Left, mm, u"Left"_s);
}
void TShapeGeometry::SetTop(float mm) {
  MoveEdge(&TRectF::Top, mm, u"Top"_s);
}
void TShapeGeometry::SetRight(float mm) {
  MoveEdge(&TRectF::Right, mm, u"Right"_s);
}
void TShapeGeometry::SetBottom(float mm) {
  MoveEdge(&TRectF::Bottom, mm, u"Bottom"_s);
}

void TShapeGeometry::MoveEdge(float TRectF::*edge, float mm, const QString& name) {
  // This must not call the virtual getters: a class may include the pen in its edges, and its
  // setters call this function.
  if (mm == ToMM(GetBounds().*edge)) return;
  Changing();
  const TShapeUpdate update(Self());
  const TShapeAction action(Self(), TZWDeAction::zwacChanging, name);
  action.NotifyUndo();
  const auto shift =
      static_cast<float>(mm * double{CoordsPixelsPerMMConvertValue} - GetBounds().*edge);
  const bool isHorizontal = edge == &TRectF::Left || edge == &TRectF::Right;
  MoveByWithRef(isHorizontal ? shift : 0, isHorizontal ? 0 : shift);
}

template <typename F>
void TShapeGeometry::ChangePoints(F position) {
  NotifyChanging();
  const TShapeAction action(Self(), TZWDeAction::zwacSizing);
  const TNotifyLock lock(Self());
  const TShapeUpdate update(Self());
  const TPointUpdate pointUpdate(Self());
  for (int i = 0; i < GetPointCount(); ++i)
    GetPoint(i)->SetValue(position(GetPoint(i)->GetValue()));
}

void TShapeGeometry::MoveBy(float x, float y) {
  if (InPointUpdate() || GetPointCount() == 0 || (x == 0 && y == 0)) return;
  ChangePoints([=](TPointF p) { return p + TPointF(x, y); });
}

void TShapeGeometry::MoveByWithRef(float x, float y) {
  DoBeforeMove(x, y);
  MoveBy(x, y);
}

void TShapeGeometry::MoveTo(float x, float y) {
  const TPointF shift = TPointF(x, y) - GetBounds().TopLeft();
  if (shift != TPointF()) MoveBy(shift.x, shift.y);
}

void TShapeGeometry::Resize(float width, float height) {
  if (InPointUpdate() || GetPointCount() < 2) return;
  const TRectF bounds = GetBounds();
  if (width < 0) width = bounds.Width();
  if (height < 0) height = bounds.Height();
  if (width == bounds.Width() && height == bounds.Height()) return;
  const double factorX = bounds.Width() == 0 ? 1 : double{width} / bounds.Width();
  const double factorY = bounds.Height() == 0 ? 1 : double{height} / bounds.Height();
  ChangePoints([&](TPointF p) {
    return TPointF(bounds.Left + (double{p.x} - bounds.Left) * factorX,
                   bounds.Top + (double{p.y} - bounds.Top) * factorY);
  });
}

void TShapeGeometry::ResizeBy(float width, float height) {
  if (InPointUpdate() || (width == 0 && height == 0)) return;
  const TRectF bounds = GetBounds();
  Resize(bounds.Width() + width, bounds.Height() + height);
}

void TShapeGeometry::SetBounds(float left, float top, float width, float height) {
  if (width < 0) left += width;
  if (height < 0) top -= height;
  width = std::abs(width);
  height = std::abs(height);
  const TRectF bounds = GetBounds();
  const TPointF shift = TPointF(left, top) - bounds.TopLeft();
  if (GetPointCount() == 0 ||
      (shift == TPointF() && width == bounds.Width() && height == bounds.Height()))
    return;
  const TShapeAction action(Self(), TZWDeAction::zwacSizing);
  NotifyChanging();
  const TNotifyLock lock(Self());
  const TShapeUpdate update(Self());
  MoveBy(shift.x, shift.y);
  Resize(width, height);
}

void TShapeGeometry::SetBounds(const TRectF& r) {
  const TRectF box = r.Normalized();
  SetBounds(box.Left, box.Top, box.Width(), box.Height());
}

void TShapeGeometry::SnapBounds(float left, float top, float width, float height) {
  SetBounds(left, top, width, height);
}

void TShapeGeometry::SnapBounds(const TRectF& r) {
  const TRectF box = r.Normalized();
  SnapBounds(box.Left, box.Top, box.Width(), box.Height());
}

void TShapeGeometry::SetPosition(TZWDeShapeRefPos place, float x, float y) {
  const TPointF shift = TPointF(x, y) - PlaceOn(GetRotatedBounds(), place);
  MoveByWithRef(shift.x, shift.y);
}

void TShapeGeometry::SetMMPosition(TZWDeShapeRefPos place, float x, float y) {
  const TShapeAction action(Self(), TZWDeAction::zwacSizing, u"Position"_s);
  action.NotifyUndo();
  const TPointF position = TZWDeUtils::MMToInternalUnits(TPointF(x, y));
  SetPosition(place, position.x, position.y);
  Changed();
}

void TShapeGeometry::SetPositionAgainstRefPoint() {
  MoveTo(FRefPoint.x, FRefPoint.y);
}

void TShapeGeometry::PositionPop() {
  if (FRefPointPushed == FRefPoint) return;
  FRefPoint = FRefPointPushed;
  const TShapeUpdate update(Self());
  SetPositionAgainstRefPoint();
}

float TShapeGeometry::SignedRotation(float value) {
  return static_cast<float>(RoundToEven(value * 100.0) % 36000 / 100.0);
}

void TShapeGeometry::SetRotation(float value) {
  if (value == FRotation) return;
  {
    const TShapeAction action(Self(), TZWDeAction::zwacChanging, u"Rotation"_s);
    action.NotifyUndo();
    const float rotation = SignedRotation(value);
    FRotation = rotation < 0 ? rotation + 360 : rotation;
  }
  Changed();
}

void TShapeGeometry::SetRotationCenter(TZWDeRotationCenter value) {
  if (value == FRotationCenter) return;
  const TShapeAction action(Self(), TZWDeAction::zwacChanging, u"RotationPoint"_s);
  action.NotifyUndo();
  FRotationCenter = value;
  if (Has(TZWDeShapeStyle::zwssUsesLabel)) Changed();
}

TPointF TShapeGeometry::RotationPoint() const {
  return FRotationCenter == TZWDeRotationCenter::zwdroRefPoint
             ? FRefPoint
             : TZWDeUtils::RotationPt(GetBounds(), FRotationCenter);
}

void TShapeGeometry::RotateAroundPoint(double angle, TPointF center, TPointF translation) {
  const TShapeAction action(Self(), TZWDeAction::zwacSizing);
  action.NotifyUndo();
  const TPointF before = GetGravityCenter();
  SetRotation(static_cast<float>(angle + FRotation));
  const TPointF shift = TZWDeUtils::RotatePoint(before, angle, center) - before + translation;
  MoveByWithRef(shift.x, shift.y);
}

}  // namespace orv
