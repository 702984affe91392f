#include "packages/framework/binder/field.h"

#include <QFormLayout>
#include <QLabel>
#include <QScopedValueRollback>

#include "packages/framework/translation/texts.h"

namespace orv {

TField::TField(QFormLayout& form, const char* caption, const char* hint, const TControlMaker& make,
               std::function<void()> onEdit)
    : FForm(form), FCaption(caption) {
  FControl = make([this, onEdit = std::move(onEdit)] {
    if (onEdit && !FIsShowing) onEdit();
  });
  QWidget& widget = *FControl.Widget;
  if (*hint) SetHint(widget, caption, hint);
  if (FControl.ShowsCaption) SetText(widget, caption);
  if (FControl.ShowsCaption || !*caption) {
    form.addRow(&widget);
    return;
  }
  auto* const label = new QLabel;
  label->setBuddy(&widget);
  SetText(*label, caption);
  form.addRow(label, &widget);
}

void TField::Show(const QVariant& value) {
  const QScopedValueRollback showing(FIsShowing, true);
  FControl.Show(value);
}

void TField::Load(const QVariant& value) {
  Show(value);
  FLoaded = FControl.Value();
  FIsSet = false;
}

void TField::ShowUnit(bool inInches) {
  if (FControl.ShowUnit) FControl.ShowUnit(inInches);
}

void TField::SetEnabled(bool value) {
  FControl.Widget->setEnabled(value);
  if (QWidget* const label = FForm.labelForField(FControl.Widget)) label->setEnabled(value);
}

void TField::SetVisible(bool value) {
  FForm.setRowVisible(FControl.Widget, value);
}

}  // namespace orv
