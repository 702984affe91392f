// Dragging in the editor. The outline that follows the mouse and the change on release are
// calculated by the same functions.
#include "drawing/editor/dragging/drag_rules.h"
#include "drawing/editor/editor.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

using enum TZWDeEditOption;
using enum TZWDeEditState;
using enum TZWDeHitType;

namespace {

bool IsLine(const TZWDeShapeBase& shape) {
  return shape.GetShapeType() == TZWShapeType::zwtyPolyPoints;
}

// A handle that is dragged back onto its point is removed.
void DragCurveHandle(TZWDePoint& point, bool isFirst, TPointF drag) {
  const TZWDePointControl* const handle = isFirst ? point.Control_1() : point.Control_2();
  const TPointF offset = drag + (handle ? handle->GetValue() : TPointF());
  if (offset == TPointF()) {
    point.RemoveControl(handle);
    return;
  }
  auto moved = std::make_unique<TZWDePointControl>(offset);
  isFirst ? point.SetControl_1(std::move(moved)) : point.SetControl_2(std::move(moved));
}

// Moves a point to `target`, or a curve handle by `drag`. Containers have corners instead of
// points.
void MoveHandle(TZWDeShapeBase& shape, int index, int subIndex, TPointF target, TPointF drag) {
  TZWDePoint* const point = shape.GetPoint(index);
  if (!point) return shape.SetPointValue(index, target);
  if (subIndex >= 0) return DragCurveHandle(*point, subIndex == 0, drag);
  point->dx = drag.x;
  point->dy = drag.y;
  point->SetValue(target);
}

// A rotated shape turns about its centre, which moves when it is resized. This moves the shape
// back, so that the sides which `size` has not changed stay in place on the page.
template <typename F>
void SizeInPlace(TZWDeShapeBase& shape, F size) {
  const TPointF before = shape.RotationPoint();
  size();
  const TPointF after = shape.RotationPoint();
  const TPointF shift = TZWDeUtils::RotatePoint(after, shape.BoundsAngle(), before) - after;
  if (shift != TPointF()) shape.MoveByWithRef(shift.x, shift.y);
}

// Moves the visible right and bottom edges, which are other sides of the shape when it is rotated.
void GrowBy(TZWDeShapeBase& shape, TPointF by) {
  if (shape.BoundsAngle() == 0) return shape.ResizeBy(by.x, by.y);
  const TPointF corner = shape.GetRotatedBounds().TopLeft();
  const bool liesOnItsSide = IsSteep(TZWDeUtils::TurnedIntoShape({1, 0}, shape.BoundsAngle()));
  liesOnItsSide ? shape.ResizeBy(by.y, by.x) : shape.ResizeBy(by.x, by.y);
  const TPointF shift = corner - shape.GetRotatedBounds().TopLeft();
  if (shift != TPointF()) shape.MoveByWithRef(shift.x, shift.y);
}

}  // namespace

void TZWDeCustomEditor::CalculateSnapRectangle(float x, float y, TPointF& delta) const {
  delta = delta + TPointF(SnapOffset(x, Grid().X()), SnapOffset(y, Grid().Y()));
}

TPointF TZWDeCustomEditor::Snapped(TPointF p) const {
  if (Has(zwdoSnapToGrid)) CalculateSnapRectangle(p.x, p.y, p);
  return p;
}

TPointF TZWDeCustomEditor::SnappedDrag(TPointF from) const {
  TPointF drag = InSteps(FMousePoint - FHitRec.Test, FMouseSense);
  if (Has(zwdoSnapToGrid) && drag != TPointF())
    CalculateSnapRectangle(from.x + drag.x, from.y + drag.y, drag);
  return drag;
}

TPointF TZWDeCustomEditor::MoveOffset() const {
  return SnappedDrag(SelectionRectangle().TopLeft());
}

TPointF TZWDeCustomEditor::HandleOffset() const {
  const TPointF way = FMousePoint - FHitRec.Test;
  if (FHitRec.HitType == zwhtPointControl) return way;
  if (FHitRec.HitType == zwhtControl) return InSteps(way, FMouseSense);
  const TZWDeShapeBase& shape = *FHitRec.Shape;
  const int index = FHitRec.PartIndex;
  const TPointF point = shape.GetPointValue(index);
  const TPointF drag =
      SnappedDrag(TZWDeUtils::RotatePoint(point, shape.BoundsAngle(), shape.RotationPoint()));
  if (drag == TPointF() || FShift.testFlag(Qt::ControlModifier)) return drag;
  if (IsLine(shape)) return AlignedWithNeighbour(shape, index, point + drag, drag) - point;
  if (shape.Has(TZWDeShapeStyle::zwssProportionnalResize)) return InProportion(shape, index, drag);
  return drag;
}

TRectF TZWDeCustomEditor::DraggedRect() const {
  return TRectF::At(FHitRec.Test).United(FMousePoint);
}

TZWDeGuide TZWDeCustomEditor::DraggedGuide() const {
  using enum TZWDeGuideType;
  const TZWDeGuide* const old =
      FEditState == zwesDragGuide ? FGuides.Items(FHitRec.PartIndex) : nullptr;
  const bool isVertical = old ? old->IsVertical() : FHitRec.HitType == zwhtRulerVert;
  const TPointF way = old ? FMousePoint - FHitRec.Test : FMousePoint;
  return {isVertical ? zwgtVertical : zwgtHorizontal,
          (old ? old->Position() : 0) + (isVertical ? way.x : way.y)};
}

void TZWDeCustomEditor::ExecuteHitAction() {
  switch (FEditState) {
    case zwesRectSelect:
      if (!DraggedRect().IsEmpty()) SelectIn(DraggedRect(), false);
      return;
    case zwesZoomRect:
      return ZoomRect(DraggedRect());
    case zwesMoving:
      if (const TPointF offset = MoveOffset(); offset != TPointF()) ShiftSelection(offset, false);
      return;
    case zwesSizing:
      return DragHandle();
    case zwesNewGuide:
    case zwesDragGuide:
      return DropGuide();
    default:
      return;
  }
}

void TZWDeCustomEditor::ShiftSelection(TPointF by, bool resize) {
  if (SelectionCount() == 0) return;
  const TEditStep step(*this);
  AwaitEach(kChangingShapes, GetSelections(), [&](TZWDeShapeBase* shape) {
    // A handler that reacts to one shape's change may have destroyed the next shape.
    if (!IsSelected(shape)) return;
    NotifyUndo(*shape, TZWDeAction::zwacSizing);
    const TNotifyLock lock(*shape);
    if (resize) {
      GrowBy(*shape, by);
    } else {
      shape->MoveByWithRef(by.x, by.y);
    }
  });
}

void TZWDeCustomEditor::PressArrow(TPoint direction) {
  if (SelectionCount() == 0) return;
  const TUndoGroup group(*this);
  if (!Has(zwdoKeyActions)) return;
  const bool byGrid = FShift.testFlag(Qt::ControlModifier);
  const auto step = [&](int sign, float from, float spacing) {
    if (sign != 0 && byGrid && Has(zwdoSnapToGrid)) return StepToGridLine(from, sign, spacing);
    return static_cast<float>(sign) * (byGrid ? spacing : FKeyMoveSizeStep) *
           CoordsPixelsPerMMConvertValue;
  };
  const TPointF corner = SelectionRectangle().TopLeft();
  ShiftSelection({step(direction.x, corner.x, Grid().X()), step(direction.y, corner.y, Grid().Y())},
                 FShift.testFlag(Qt::ShiftModifier));
}

void TZWDeCustomEditor::DragHandle() {
  DropUnusedCurveHandle();
  if (!IsSelected(FHitRec.Shape)) return;
  const TZWDeHitTest hit = FHitRec;
  const TPointF offset = HandleOffset();
  if (offset == TPointF()) return;
  TZWDeShapeBase& shape = *hit.Shape;
  const TEditStep step(*this);
  NotifyUndo(shape, TZWDeAction::zwacSizing);
  const TNotifyLock lock(shape);
  if (hit.HitType == zwhtControl) return ApplyControlMove(shape, hit.PartIndex, {}, offset);
  // The drag starts at the point itself, wherever its handle was gripped. The offset is already
  // snapped and aligned, which must not happen twice.
  const TPointF start = shape.GetPointValue(hit.PartIndex);
  SizeInPlace(shape,
              [&] { MoveHandle(shape, hit.PartIndex, hit.SubIndex, start + offset, offset); });
}

void TZWDeCustomEditor::DropGuide() {
  const TZWDeGuide dropped = DraggedGuide();
  const TRectF page = GetLayerRect();
  const auto along = [&](TPointF p) { return dropped.IsVertical() ? p.x : p.y; };
  // A part of a scrolled page is hidden by the ruler. A guide that is released there is removed.
  const float begin = std::max(along(GetViewRect().TopLeft()), 0.0f);
  const float at = along(FMousePoint);
  const bool isOnPage = at >= begin && at <= along(page.BottomRight());
  if (FEditState == zwesNewGuide) {
    if (isOnPage) FGuides.Add(dropped.GuideType(), dropped.Position());
  } else if (!isOnPage) {
    FGuides.Delete(FHitRec.PartIndex);
  } else if (TZWDeGuide* const guide = FGuides.Items(FHitRec.PartIndex)) {
    guide->Assign(dropped);
  }
}

void TZWDeCustomEditor::ApplySizing(TZWDeShapeBase& shape, int index, int subIndex, TPointF start,
                                    TPointF end, Qt::KeyboardModifiers shift) {
  if (index < 0) {
    const bool fromCenter = TZWDeUtils::ShiftToZwShift(shift) == FControlKeys;
    if (shape.GetShapeType() == TZWShapeType::zwtyRectangle)
      shape.SetBounds(DrawnBounds(shape, start, end, fromCenter));
    return;
  }
  const TPointF point = shape.GetPointValue(index);
  TPointF target = shape.GetPoint(index) ? end : point + (end - start);
  if (FMouseSense > 1 && &shape != NewShape())
    target = point + InSteps(target - point, FMouseSense);
  if (IsLine(shape) && !shift.testFlag(Qt::ControlModifier))
    target = AlignedWithNeighbour(shape, index, target, end - start);
  MoveHandle(shape, index, subIndex, target, end - start);
}

void TZWDeCustomEditor::ApplyControlMove(TZWDeShapeBase& shape, int index, TPointF start,
                                         TPointF end) {
  const TPointF drag = InSteps(end - start, &shape == NewShape() ? 1 : FMouseSense);
  if (TZWDeControl* const control = shape.GetControl(index))
    control->SetValue(control->GetValue() + drag);
}

}  // namespace orv
