#include "common/ui/text_drag_end.h"

#include <QApplication>
#include <QMouseEvent>
#include <QPlainTextEdit>
#include <QTextEdit>

namespace orv {

TTextDragEnd::TTextDragEnd() {
  qApp->installEventFilter(this);
}

bool TTextDragEnd::eventFilter(QObject* watched, QEvent* event) {
  // The only timer of these fields scrolls while the button is held.
  const bool isScrolling =
      event->type() == QEvent::Timer &&
      (qobject_cast<QPlainTextEdit*>(watched) || qobject_cast<QTextEdit*>(watched));
  if (isScrolling && !QGuiApplication::mouseButtons()) {
    // Without a button, the field keeps its selection.
    QMouseEvent release(QEvent::MouseButtonRelease, QPointF(), QPointF(), Qt::NoButton,
                        Qt::NoButton, Qt::NoModifier);
    QCoreApplication::sendEvent(static_cast<QAbstractScrollArea*>(watched)->viewport(), &release);
  }
  return false;
}

}  // namespace orv
