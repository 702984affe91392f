#include "packages/framework/forms/dock_form.h"

#include <QGuiApplication>
#include <QMouseEvent>

#include "packages/framework/translation/texts.h"

namespace orv {

TfrmDock::TfrmDock(const char* name, const char* caption, QWidget* parent) : QDockWidget(parent) {
  setObjectName(name);
  SetText(*this, caption, "windowTitle");
}

void TfrmDock::BringToFront() {
  show();
  raise();
  if (isFloating()) activateWindow();
}

bool TfrmTool::event(QEvent* event) {
  // Qt only searches for a place to dock during these events. So unless Shift is held, no areas are
  // allowed while it handles them.
  const bool mayDrag = event->type() == QEvent::MouseMove || event->type() == QEvent::Move;
  if (!mayDrag || QGuiApplication::queryKeyboardModifiers().testFlag(Qt::ShiftModifier))
    return TfrmDock::event(event);
  const Qt::DockWidgetAreas areas = allowedAreas();
  setAllowedAreas(Qt::NoDockWidgetArea);
  const bool handled = TfrmDock::event(event);
  setAllowedAreas(areas);
  return handled;
}

}  // namespace orv
