#include "packages/framework/controls/typed_text.h"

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
  field->clearFocus();
  if (field && field->isVisible())
    field->setFocus();
  else if (parent)
    parent->setFocus();
}

}  // namespace orv
