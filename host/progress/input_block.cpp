#include "host/progress/input_block.h"

#include <QApplication>

#include "host/progress/progress_form.h"

namespace orv {
namespace {

bool IsInput(QEvent::Type type) {
  using enum QEvent::Type;
  constexpr QEvent::Type kInput[] = {
      MouseButtonPress, MouseButtonRelease, MouseButtonDblClick, Wheel,     ContextMenu, KeyPress,
      KeyRelease,       Shortcut,           ShortcutOverride,    DragEnter, Drop,        Close,
      InputMethod};
  return std::ranges::find(kInput, type) != std::end(kInput);
}

}  // namespace

TInputBlock::TInputBlock() {
  qApp->installEventFilter(this);
  QApplication::setOverrideCursor(Qt::BusyCursor);
}

TInputBlock::~TInputBlock() {
  QApplication::restoreOverrideCursor();
}

bool TInputBlock::eventFilter(QObject* watched, QEvent* event) {
  // Events of a window are ignored here, because they arrive again at its widgets.
  if (!IsInput(event->type()) || watched->isWindowType() || QApplication::activeModalWidget())
    return false;
  const auto* const widget = qobject_cast<QWidget*>(watched);
  if (widget && qobject_cast<TzelProgressForm*>(widget->window())) return false;
  // The program itself may close any window.
  if (event->type() == QEvent::Close && !event->spontaneous()) return false;
  event->ignore();
  return true;
}

}  // namespace orv
