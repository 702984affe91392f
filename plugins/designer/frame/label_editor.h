// The drawing editor as the designer uses it: what its mouse buttons, wheel and keys do besides
// drawing and dragging.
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
  // Ends the tool, and selects what lies under the mouse.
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
  // Whether `position` is about where the press that began the new shape was.
  bool IsAtNewShape(QPoint position) const;
  // A box or line that was dragged open needs no second click.
  void EndDraggedShape(QPoint release);
  void RequestEdit();

  std::optional<QPoint> FNewShapePress;  // where the press that began the new shape was
  int FWheelTravel = 0;
  bool FIsDoubleClick = false;
  bool FRightPressEndsTool = false;
};

}  // namespace orv
