#include "packages/framework/forms/form.h"

#include "packages/framework/translation/texts.h"

namespace orv {

TzelForm::TzelForm(const char* name, const char* caption, QWidget* parent) : QDialog(parent) {
  setObjectName(name);
  SetText(*this, caption, "windowTitle");
}

TModalResult TzelForm::ShowModal() {
  if (isVisible()) return TModalResult::mrClose;
  return exec() == Accepted ? TModalResult::mrOk : TModalResult::mrCancel;
}

void TzelForm::setVisible(bool visible) {
  if (visible && !std::exchange(FWasShown, true)) FStorage.RestorePlacement();
  if (!visible && isVisible()) FStorage.SavePlacement();
  QDialog::setVisible(visible);
}

void TzelForm::reject() {
  if (!FCloseDisabled) QDialog::reject();
}

}  // namespace orv
