#include "plugins/designer/frame/label_editor.h"

#include <QApplication>
#include <QContextMenuEvent>

namespace orv {

using enum TZWDeEditState;

TLabelEditor::TLabelEditor(QWidget* parent) : TZWDeEditor(parent) {
  setObjectName("ZWDeEditor");
}

void TLabelEditor::SendMouse(QEvent::Type type, QPointF position, Qt::MouseButton button) {
  const QPointF inWindow = position + ClientBounds().TopLeft().ToQt();
  QMouseEvent event(type, inWindow, mapToGlobal(inWindow), button,
                    type == QEvent::MouseButtonPress ? button : Qt::NoButton, Qt::NoModifier);
  QApplication::sendEvent(this, &event);
}

void TLabelEditor::SimulateClick(QPointF position) {
  SendMouse(QEvent::MouseMove, position, Qt::NoButton);
  SendMouse(QEvent::MouseButtonPress, position, Qt::LeftButton);
  SendMouse(QEvent::MouseButtonRelease, position, Qt::LeftButton);
}

void TLabelEditor::ToolSelect() {
  SetSelecting();
  const QPoint mouse = mapFromGlobal(QCursor::pos());
  const TPoint client = WindowToClient({mouse.x(), mouse.y()});
  Select(GetClientRect().Contains(client) ? HitTest(TPointF(client)).Shape : nullptr);
}

void TLabelEditor::PlaceNewShape() {
  const TRectF page = GetLayerRect();
  const auto clickAt = [&](float x, float y) {
    const TPointF p = PageToClient({page.Width() * x, page.Height() * y});
    SimulateClick({p.x, p.y});
  };
  RestartNewShape();
  SetLayerOffset(0, 0);
  clickAt(0.1f, 0.4f);
  if (NewShape()) clickAt(0.4f, 0.7f);
  if (NewShape()) clickAt(0.1f, 0.7f);
  EndNewShape();
}

bool TLabelEditor::IsAtNewShape(QPoint position) const {
  return FNewShapePress &&
         (position - *FNewShapePress).manhattanLength() < QApplication::startDragDistance();
}

void TLabelEditor::EndDraggedShape(QPoint release) {
  if (!FNewShapePress || !NewShape()) return;
  const bool hasTwoPoints = NewShape()->GetShapeType() == TZWShapeType::zwtyRectangle ||
                            Has(TZWDeEditOption::zwdoLeftClickEndsCreation);
  if (hasTwoPoints && !IsAtNewShape(release)) EndNewShape();
}

void TLabelEditor::RequestEdit() {
  QMetaObject::invokeMethod(this, &TLabelEditor::EditRequested, Qt::QueuedConnection);
}

// Zooms by one step for each notch of the wheel. Touchpads send many small movements instead, which
// are added up.
void TLabelEditor::DoMouseWheelZoom(int wheelDelta) {
  if ((wheelDelta < 0) != (FWheelTravel < 0)) FWheelTravel = 0;
  FWheelTravel += wheelDelta;
  if (std::abs(FWheelTravel) < QWheelEvent::DefaultDeltasPerStep) return;
  emit ZoomStepRequested(std::exchange(FWheelTravel, 0) > 0 ? 1 : -1);
}

void TLabelEditor::mousePressEvent(QMouseEvent* event) {
  FIsDoubleClick = event->type() == QEvent::MouseButtonDblClick &&
                   event->button() == Qt::LeftButton && !IsEditMode(EditState());
  FRightPressEndsTool = event->button() == Qt::RightButton && EditState() == zwesCreateNew;
  const bool isLeft = event->button() == Qt::LeftButton;
  // The user may click first and then start dragging at the same place. This restarts the shape,
  // because the second press would otherwise end it with a size of 0.
  const bool isBox = NewShape() && NewShape()->GetShapeType() == TZWShapeType::zwtyRectangle;
  if (isLeft && isBox && IsAtNewShape(event->pos())) RestartNewShape();
  const bool beginsShape = isLeft && NewShapeClass() && !NewShape();
  FNewShapePress.reset();
  emit Pressed();
  TZWDeEditor::mousePressEvent(event);
  if (!beginsShape || !NewShape()) return;
  // Sends a release, because the editor bends a line while the button is held, and the user wants
  // to draw a straight one.
  if (Has(TZWDeEditOption::zwdoLeftClickEndsCreation))
    SendMouse(QEvent::MouseButtonRelease, event->position(), Qt::LeftButton);
  FNewShapePress = event->pos();
}

void TLabelEditor::mouseReleaseEvent(QMouseEvent* event) {
  TZWDeEditor::mouseReleaseEvent(event);
  EndDraggedShape(event->pos());
  if (event->button() == Qt::RightButton && !event->modifiers() && EditState() == zwesCreateNew)
    SetSelecting();
  // A double click opens the dialog when the button is released. If it opened earlier, the dialog
  // would receive the release, and the editor would continue dragging.
  if (!std::exchange(FIsDoubleClick, false)) return;
  // If Shift is held, the clicks have started a selection rectangle, so the object is not selected
  // yet.
  const QPoint p = event->pos();
  if (SelectionCount() == 0) Select(HitTest(TPointF(TPoint{p.x(), p.y()})).Shape);
  RequestEdit();
}

void TLabelEditor::contextMenuEvent(QContextMenuEvent* event) {
  if (std::exchange(FRightPressEndsTool, false)) return;
  if (NewShapeClass()) return SetSelecting();
  emit MenuRequested(event->globalPos());
}

void TLabelEditor::keyPressEvent(QKeyEvent* event) {
  if (event->key() == Qt::Key_Delete) return DeleteSelection();
  if (event->key() != Qt::Key_Return && event->key() != Qt::Key_Enter)
    return TZWDeEditor::keyPressEvent(event);
  NewShapeClass() ? PlaceNewShape() : RequestEdit();
}

}  // namespace orv
