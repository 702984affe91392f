#include "packages/framework/forms/ok_cancel_form.h"

#include <QAbstractSpinBox>
#include <QDialogButtonBox>
#include <QVBoxLayout>

#include "packages/framework/forms/showing_errors.h"

namespace orv {

TzelOKCancelForm::TzelOKCancelForm(const char* name, const char* caption, QWidget* parent)
    : TzelForm(name, caption, parent),
      FContent(new QVBoxLayout),
      FButtons(new QDialogButtonBox(QDialogButtonBox::Ok | QDialogButtonBox::Cancel)) {
  (new QVBoxLayout(this))->addLayout(FContent, 1);
  connect(FButtons, &QDialogButtonBox::accepted, this, &QDialog::accept);
  connect(FButtons, &QDialogButtonBox::rejected, this, &QDialog::reject);
}

TzelOKCancelForm::~TzelOKCancelForm() {
  delete FButtons;  // the buttons have no parent if the dialog was never shown
}

void TzelOKCancelForm::setVisible(bool visible) {
  // The tab order is the order in which widgets are added, so the buttons are added last.
  if (visible && !FButtons->parent()) layout()->addWidget(FButtons);
  TzelForm::setVisible(visible);
}

void TzelOKCancelForm::accept() {
  // The value of a number field is only updated when it loses the focus.
  if (auto* const spin = qobject_cast<QAbstractSpinBox*>(focusWidget())) spin->interpretText();
  bool isDone = false;
  RunShowingErrors(this, [&] { isDone = OnOKButtonClick(); });
  if (isDone) TzelForm::accept();
}

}  // namespace orv
