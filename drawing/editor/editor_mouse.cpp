// The editor's state machine: the effects of the mouse buttons, mouse moves and keys.
#include <QKeyEvent>
#include <QMouseEvent>

#include "drawing/editor/editor.h"
#include "drawing/geometry/convert.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

using enum TZWDeEditOption;
using enum TZWDeEditState;
using enum TZWDeHitType;
using enum TZWDeShapeStyle;

namespace {

bool IsOnSelected(const TZWDeHitTest& hit) {
  return hit.State == TZWDeShapeHitState::zwhsSelected;
}

bool IsOnHandle(const TZWDeHitTest& hit) {
  return IsOnSelected(hit) && hit.HitType != zwhtShape && hit.PartIndex >= 0;
}

// Returns the point that was hit, or null. The corners of containers are no points.
TZWDePoint* PointOf(const TZWDeHitTest& hit) {
  const bool isOnPoint = hit.HitType == zwhtPoint || hit.HitType == zwhtPointControl;
  return isOnPoint && hit.Shape ? hit.Shape->GetPoint(hit.PartIndex) : nullptr;
}

bool IsPulledOut(const TZWDePointControl* handle) {
  return handle && handle->GetValue() != TPointF();
}

// The direction of an arrow key, (0, 0) for other keys.
TPoint DirectionOf(int key) {
  return {(key == Qt::Key_Right) - (key == Qt::Key_Left),
          (key == Qt::Key_Down) - (key == Qt::Key_Up)};
}

}  // namespace

bool TZWDeCustomEditor::TakeMouse(const QMouseEvent& event) {
  const QPointF position = event.position();
  FCursorPos = TPoint{RoundToEven(std::floor(position.x())), RoundToEven(std::floor(position.y()))};
  FMousePoint = ClientToPage(TPointF(*FCursorPos));
  FShift = event.modifiers();
  if (!Has(zwdoMouseActions)) CancelNewShape();
  return Has(zwdoMouseActions) && !InUpdate();
}

// Double clicks are handled here too.
void TZWDeCustomEditor::mousePressEvent(QMouseEvent* event) {
  if (TakeMouse(*event)) {
    if (!IsEditMode(FEditState)) SetSelecting();
    FHitRec = HitAt(TPointF(*FCursorPos), FEditState, {});
    if (event->button() == Qt::LeftButton) {
      PressLeft(event->type() == QEvent::MouseButtonDblClick);
    } else if (event->button() == Qt::RightButton) {
      if (FNewShape && Has(zwdoRightClickEndsCreation)) {
        SizeNewShape(Snapped(FMousePoint));
        EndNewShape();
      } else if (FEditState == zwesNone && FHitRec.Shape && !IsOnSelected(FHitRec)) {
        // Selects the shape first, since a context menu for it is about to open.
        Select(FHitRec.Shape);
      }
    }
  }
  TEditorCommands::mousePressEvent(event);
  FollowMouse();
}

void TZWDeCustomEditor::PressLeft(bool isDoubleClick) {
  if (FEditState == zwesCreateNew) return PressToCreate(isDoubleClick);
  if (FEditState == zwesZoomRect || FEditState == zwesToolEdit) return;
  switch (FHitRec.HitType) {
    case zwhtRulerHorz:
    case zwhtRulerVert:
      if (Has(zwdoShowGuides)) SetEditState(zwesNewGuide);
      return;
    case zwhtOrientIcon:
      return SetEditState(zwesOrientIcon);
    case zwhtGuide:
      return SetEditState(zwesDragGuide);
    default:
      break;
  }
  if (AreHeld(FSelectionRectKeys)) return PressWithRectKeys();
  if (FEditState == zwesAddPoint) return AddPoint();
  if (FEditState == zwesRemovePoint) return RemovePoint();
  PressToSelect();
}

void TZWDeCustomEditor::PressWithRectKeys() {
  if (!FHitRec.Shape) {
    if (Has(zwdoCanSelect)) SetEditState(zwesRectSelect);
  } else if (IsOnHandle(FHitRec)) {
    PressOnHandle();
    SetEditState(zwesSizing);
  } else if (AreHeld(FMultiSelectKeys)) {
    const bool wasSelected = IsOnSelected(FHitRec);
    wasSelected ? RemoveSelection(FHitRec.Shape) : AddSelection(FHitRec.Shape);
    SetEditState(wasSelected ? zwesRectSelect : zwesMoving);
  }
}

void TZWDeCustomEditor::PressToSelect() {
  TZWDeShapeBase* const shape = FHitRec.Shape;
  const bool isMultiple = shape && AreHeld(FMultiSelectKeys);
  if (IsOnHandle(FHitRec)) return PressOnHandle();
  if (!IsOnSelected(FHitRec)) {
    isMultiple ? AddSelection(shape) : Select(shape);
  } else if (isMultiple) {
    return RemoveSelection(shape);
  }
  SetEditState(shape ? zwesMoving : zwesRectSelect);
}

void TZWDeCustomEditor::PressOnHandle() {
  TZWDeShapeBase& shape = *FHitRec.Shape;
  if (TZWDePoint* const point = PointOf(FHitRec)) {
    if (!AreHeld(FMultiSelectKeys)) {
      shape.Select(point);
    } else if (shape.IsSelected(point)) {
      return shape.RemoveSelection(point);
    } else {
      shape.AddSelection(point);
    }
  }
  SetEditState(zwesSizing);
}

void TZWDeCustomEditor::AddPoint() {
  if (!IsOnSelected(FHitRec) || !FHitRec.Shape->Has(zwssAcceptsPoint)) return;
  TZWDeShapeBase& shape = *FHitRec.Shape;
  const TShapeUpdate update(shape);
  // This makes a single undo step even if several points move, and none when no point is inserted.
  const TShapeAction action(shape, TZWDeAction::zwacSizing);
  if (TZWDePoint* const point = shape.ApproxInsert(FMousePoint, static_cast<float>(FHitFuzz)))
    shape.Select(point);
}

void TZWDeCustomEditor::RemovePoint() {
  const TZWDePoint* const point = FHitRec.HitType == zwhtPoint ? PointOf(FHitRec) : nullptr;
  if (!point || !IsOnSelected(FHitRec) || !FHitRec.Shape->Has(zwssCanRemovePoint)) return;
  TZWDeShapeBase& shape = *FHitRec.Shape;
  const TEditStep step(*this);
  shape.RemovePoint(point);
  if (shape.GetPointCount() == 0) shape.Destroy();
}

void TZWDeCustomEditor::mouseMoveEvent(QMouseEvent* event) {
  if (TakeMouse(*event)) {
    if (FEditState == zwesSizing && AreHeld(FControlKeys)) PullCurveHandle();
    if (FNewShape) MoveToCreate();
  }
  FollowMouse();
  TEditorCommands::mouseMoveEvent(event);
  TellCursorMove();
}

void TZWDeCustomEditor::TellCursorMove() {
  if (!OnCursorMove) return;
  const bool isCentered =
      FRulers.Thickness() > 0 && FRulers.RulersOrigin() == TZWDeRulersOrigin::zwrulOrigCenter;
  OnCursorMove(*this, FMousePoint - (isCentered ? GetLayerRect().Center() : TPointF()), GetZoom());
}

void TZWDeCustomEditor::PullCurveHandle() {
  TZWDePoint* const point = FHitRec.HitType == zwhtPoint ? PointOf(FHitRec) : nullptr;
  if (!point || FHitRec.Shape->GetShapeType() == TZWShapeType::zwtyRectangle ||
      !FHitRec.Shape->Has(zwssUsesPointControls))
    return;
  const bool isFirst = IsPulledOut(point->Control_2()) && !IsPulledOut(point->Control_1());
  FHitRec.HitType = zwhtPointControl;
  FHitRec.SubIndex = isFirst ? 0 : 1;
  if (isFirst ? point->Control_1() : point->Control_2()) return;
  // The new handle is only needed to draw the drag, so it must not be recorded for undo yet.
  const TNotifyLock lock(*FHitRec.Shape);
  auto handle = std::make_unique<TZWDePointControl>();
  isFirst ? point->SetControl_1(std::move(handle)) : point->SetControl_2(std::move(handle));
  FIsPulling = true;
}

void TZWDeCustomEditor::DropUnusedCurveHandle() {
  TZWDePoint* const point = std::exchange(FIsPulling, false) ? PointOf(FHitRec) : nullptr;
  if (!point) return;
  const auto* const handle = FHitRec.SubIndex == 0 ? point->Control_1() : point->Control_2();
  if (!IsPulledOut(handle)) point->RemoveControl(handle);
}

void TZWDeCustomEditor::mouseReleaseEvent(QMouseEvent* event) {
  if (TakeMouse(*event)) {
    if (event->button() == Qt::LeftButton) ReleaseLeft();
    if (!IsEditMode(FEditState)) SetSelecting();
    FHitRec = {.Test = FMousePoint};
  }
  TEditorCommands::mouseReleaseEvent(event);
  FollowMouse();
}

void TZWDeCustomEditor::ReleaseLeft() {
  if (FEditState == zwesCreateNew) return ReleaseToCreate();
  if (FEditState == zwesOrientIcon) {
    using enum TZWDeEditorOrient;
    SetEditorOrientation(FEditorOrient == zwedtDesOrientPortrait ? zwedtDesOrientLandscape
                                                                 : zwedtDesOrientPortrait);
    if (OnOrientIconClick) OnOrientIconClick(*this);
  } else if (HasDragged()) {
    ExecuteHitAction();
  } else if (TSet{zwesRectSelect, zwesZoomRect}.Contains(FEditState) &&
             TSet{zwhtNone, zwhtLayer}.Contains(FHitRec.HitType)) {
    ClearSelection();
  }
}

// Called when the release of the button will never arrive, because a dialog has opened or the
// window has lost the focus.
void TZWDeCustomEditor::StopTracking() {
  TEditorCommands::StopTracking();
  if (!IsEditMode(FEditState)) SetSelecting();
}

void TZWDeCustomEditor::keyPressEvent(QKeyEvent* event) {
  TEditorCommands::keyPressEvent(event);
  FShift = event->modifiers();
  if (const TPoint direction = DirectionOf(event->key()); direction != TPoint()) {
    PressArrow(direction);
  } else if (event->key() != Qt::Key_Escape) {
    return;
  } else if (FEditState == zwesCreateNew) {
    RestartNewShape();
  } else if (FEditState != zwesNone) {
    SetSelecting();
  } else {
    ClearSelection();
  }
  event->accept();
}

}  // namespace orv
