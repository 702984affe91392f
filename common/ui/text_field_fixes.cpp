#include "common/ui/text_field_fixes.h"

#include <QAction>
#include <QApplication>
#include <QClipboard>
#include <QKeyEvent>
#include <QMenu>
#include <QMimeData>
#include <QPlainTextEdit>
#include <QTextEdit>

namespace orv {
namespace {

bool IsTextField(const QObject* object) {
  return qobject_cast<const QPlainTextEdit*>(object) || qobject_cast<const QTextEdit*>(object);
}

bool IsWritable(const QObject* object) {
  return IsTextField(object) && !object->property("readOnly").toBool();
}

bool IsEmpty(QClipboard::Mode mode) {
  const QMimeData* const data = QGuiApplication::clipboard()->mimeData(mode);
  return data && data->formats().isEmpty();
}

bool PastesNothing(const QObject& watched, const QKeyEvent& key) {
  if (!key.matches(QKeySequence::Paste) || !IsWritable(&watched)) return false;
  const bool isSelection =
      key.key() == Qt::Key_Insert && key.modifiers() == (Qt::ControlModifier | Qt::ShiftModifier);
  return IsEmpty(isSelection ? QClipboard::Selection : QClipboard::Clipboard);
}

bool PastesNothing(const QObject& watched, const QMouseEvent& release) {
  const QObject* const field = watched.parent();
  return release.button() == Qt::MiddleButton && IsWritable(field) &&
         static_cast<const QAbstractScrollArea*>(field)->viewport() == &watched &&
         IsEmpty(QClipboard::Selection);
}

// Disables "Paste" in the open menu of a text field if the clipboard was emptied after the menu had
// opened.
void UpdateMenu(const QObject& watched) {
  const auto* const menu = qobject_cast<const QMenu*>(&watched);
  if (!menu || !IsWritable(QApplication::focusWidget())) return;
  for (QAction* const action : menu->actions())
    if (action->objectName().endsWith(u"paste", Qt::CaseInsensitive) && action->isEnabled())
      action->setEnabled(!IsEmpty(QClipboard::Clipboard));
}

void EndDrag(QObject* watched) {
  // The only timer of these fields scrolls while the button is held.
  if (!IsTextField(watched) || QGuiApplication::mouseButtons()) return;
  // Without a button, the field keeps its selection.
  QMouseEvent release(QEvent::MouseButtonRelease, QPointF(), QPointF(), Qt::NoButton, Qt::NoButton,
                      Qt::NoModifier);
  QCoreApplication::sendEvent(static_cast<QAbstractScrollArea*>(watched)->viewport(), &release);
}

}  // namespace

TTextFieldFixes::TTextFieldFixes() {
  qApp->installEventFilter(this);
}

bool TTextFieldFixes::eventFilter(QObject* watched, QEvent* event) {
  switch (event->type()) {
    case QEvent::KeyPress:
      UpdateMenu(*watched);
      return PastesNothing(*watched, static_cast<const QKeyEvent&>(*event));
    case QEvent::MouseButtonRelease:
      UpdateMenu(*watched);
      return PastesNothing(*watched, static_cast<const QMouseEvent&>(*event));
    case QEvent::Timer:
      EndDrag(watched);
      return false;
    default:
      return false;
  }
}

}  // namespace orv
