#include "packages/framework/binder/field.h"

#include <QFormLayout>
#include <QLabel>
#include <QScopedValueRollback>

#include "packages/framework/translation/texts.h"

namespace orv {

TFormField::TFormField(QFormLayout& form, const char* caption, const char* hint,
                       const TControlMaker& make, std::function<void()> onEdit)
    : FForm(form), FCaption(caption) {
  FControl = make([this, onEdit = std::move(onEdit)] {
    if (onEdit && !FIsShowing) onEdit();
  });
  QWidget& widget = *FControl.Widget;
  if (*hint) SetHint(caption, hint);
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

void TFormField::Show(const QVariant& value) {
  const QScopedValueRollback showing(FIsShowing, true);
  FControl.Show(value);
}

void TFormField::Load(const QVariant& value) {
  Show(value);
  FLoaded = FControl.Value();
  FIsSet = false;
}

void TFormField::SetHint(const char* title, const char* note) {
  orv::SetHint(*FControl.Widget, title, note);
}

void TFormField::SetPlaceholder(const char* key) {
  QWidget* const edit = FControl.Widget->focusProxy();
  SetText(edit ? *edit : *FControl.Widget, key, "placeholderText");
}

void TFormField::ShowUnit(bool inInches) {
  if (FControl.ShowUnit) FControl.ShowUnit(inInches);
}

void TFormField::SetEnabled(bool value) {
  FControl.Widget->setEnabled(value);
  if (QWidget* const label = FForm.labelForField(FControl.Widget)) label->setEnabled(value);
}

void TFormField::SetVisible(bool value) {
  FForm.setRowVisible(FControl.Widget, value);
}

}  // namespace orv
