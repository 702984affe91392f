#include "packages/framework/controls/typed_text.h"

#include <QAbstractItemView>
#include <QApplication>
#include <QComboBox>
#include <QDialog>
#include <QLineEdit>
#include <QPointer>
#include <QSpinBox>

namespace orv {

bool HasTypedText() {
  const QWidget* field = QApplication::focusWidget();
  if (!field || qobject_cast<const QDialog*>(field->window())) return false;
  // Number fields and editable lists have the focus for the text field inside of them.
  if (const auto* const number = qobject_cast<const QAbstractSpinBox*>(field))
    field = number->findChild<QLineEdit*>();
  else if (const auto* const list = qobject_cast<const QComboBox*>(field); list && list->lineEdit())
    field = list->lineEdit();
  return field->property("modified").toBool();
}

void TakeOverTypedText() {
  if (!HasTypedText()) return;
  const QPointer field = QApplication::focusWidget();
  const QPointer parent = field->parentWidget();
  auto* const view = qobject_cast<QAbstractItemView*>(parent ? parent->parentWidget() : nullptr);
  const QPersistentModelIndex item =
      view ? view->indexAt(field->geometry().center()) : QModelIndex();
  const auto* const line = qobject_cast<const QLineEdit*>(field);
  const int cursor = line ? line->cursorPosition() : 0;
  field->clearFocus();
  if (field && field->isVisible()) return field->setFocus();
  if (!parent) return;
  parent->setFocus();
  // An item view has closed its editor. It would search for what the user types next, and edit the
  // item that it finds.
  if (!item.isValid()) return;
  view->edit(item);
  if (auto* const editor = qobject_cast<QLineEdit*>(QApplication::focusWidget()))
    editor->setCursorPosition(cursor);
}

}  // namespace orv
