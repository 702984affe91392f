#include "drawing/controls/inspector/edits/text_edit.h"

#include <QMenu>

namespace orv {

Tzel_MFCustomEdit::Tzel_MFCustomEdit(QWidget* parent) : TStyledEdit(parent) {
  // Without this, Qt would silently truncate a long value.
  setMaxLength(std::numeric_limits<int>::max());
  connect(this, &QLineEdit::textChanged, this, [this] { TextChanged(); });
}

void Tzel_MFCustomEdit::SetPopupMenu(QMenu* menu) {
  FPopupMenu = menu;
}

bool Tzel_MFCustomEdit::DoPopupComplete(QChar key) {
  if (!FPopupMenu || key < u' ') return false;
  const QString prefix = text().left(hasSelectedText() ? selectionStart() : cursorPosition()) + key;
  for (const QAction* const entry : FPopupMenu->actions()) {
    if (!entry->iconText().startsWith(prefix, Qt::CaseInsensitive)) continue;
    setText(entry->iconText());
    setModified(true);
    setSelection(static_cast<int>(prefix.size()), static_cast<int>(text().size() - prefix.size()));
    break;
  }
  return true;
}

void Tzel_MFCustomEdit::SetSideControl(QWidget* control) {
  FSideControl = control;
  control->setParent(this);
  control->setCursor(Qt::ArrowCursor);
  control->setFocusPolicy(Qt::NoFocus);
}

void Tzel_MFCustomEdit::keyPressEvent(QKeyEvent* event) {
  // Up and Down would otherwise reach the tree, and end the edit.
  if (event->key() == Qt::Key_Up || event->key() == Qt::Key_Down) {
    cursorForward(event->modifiers().testFlag(Qt::ShiftModifier),
                  event->key() == Qt::Key_Up ? -1 : 1);
  } else if (event->text().size() != 1 || !event->text().front().isPrint() ||
             !DoPopupComplete(event->text().front())) {
    TStyledEdit::keyPressEvent(event);
  }
}

void Tzel_MFCustomEdit::resizeEvent(QResizeEvent* event) {
  TStyledEdit::resizeEvent(event);
  if (!FSideControl) return;
  const int side = height() - 1;
  FSideControl->setGeometry(width() - side, 0, side, height());
  setTextMargins(0, 0, side, 0);
}

void Tzel_MFCustomEdit::contextMenuEvent(QContextMenuEvent* event) {
  if (FPopupMenu)
    static_cast<QMenu*>(FPopupMenu.data())->popup(event->globalPos());
  else
    TStyledEdit::contextMenuEvent(event);
}

}  // namespace orv
