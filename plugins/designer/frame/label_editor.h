// The designer's drawing editor. It adds further functions of the mouse buttons, the wheel and the
// keys to those of the plain editor.
#pragma once

#include <QEvent>
#include <optional>

#include "drawing/editor/editor.h"

namespace orv {

class TLabelEditor : public TZWDeEditor {
  Q_OBJECT

 public:
  explicit TLabelEditor(QWidget* parent);

  // Clicks the left mouse button at `position`, in client coordinates.
  void SimulateClick(QPointF position);
  // Ends the current tool, and selects the object below the mouse.
  void ToolSelect();

 signals:
  // The user wants to edit the first selected object, by a double click or Enter. Sent from the
  // event loop.
  void EditRequested();
  // The user wants the context menu. Not sent when the right button has only ended a tool.
  void MenuRequested(QPoint globalPosition);
  // The wheel was turned by one notch. `direction` is 1 or -1.
  void ZoomStepRequested(int direction);
  void Pressed();

 protected:
  void DoMouseWheelZoom(int wheelDelta) override;
  void mousePressEvent(QMouseEvent* event) override;
  void mouseReleaseEvent(QMouseEvent* event) override;
  void contextMenuEvent(QContextMenuEvent* event) override;
  void keyPressEvent(QKeyEvent* event) override;

 private:
  void SendMouse(QEvent::Type type, QPointF position, Qt::MouseButton button);
  // Draws the tool's object for users without a mouse, who then move it with the arrow keys.
  void PlaceNewShape();
  // Returns whether `position` is close to the point where the user pressed the button to begin the
  // new shape.
  bool IsAtNewShape(QPoint position) const;
  // Finishes a box or line that was drawn by dragging, so that it needs no second click.
  void EndDraggedShape(QPoint release);
  void RequestEdit();

  std::optional<QPoint> FNewShapePress;  // where the user pressed the button to begin the new shape
  int FWheelTravel = 0;
  bool FIsDoubleClick = false;
  bool FRightPressEndsTool = false;
};

}  // namespace orv
