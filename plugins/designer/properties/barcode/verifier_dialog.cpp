#include "plugins/designer/properties/barcode/verifier_dialog.h"

#include <QRadioButton>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "model/document/objects_db.h"
#include "model/document/verifier/verifier.h"
#include "packages/framework/binder/binder.h"
#include "packages/framework/forms/task_dialog.h"
#include "plugins/designer/base/base_dialog.h"
#include "plugins/designer/fields/mnemonics.h"

namespace orv {
namespace {

using T = TzelBCVerifier;

class TfrmBCVerifier : public TfrmBaseDialog {
 public:
  TfrmBCVerifier(QWidget* owner, TZWDeShapeBase& barcode, bool canVerify)
      : TfrmBaseDialog("frmBCVerifier", N_("Barcode verifier"), owner) {
    Binder.Add(AddFormGroup(Content()),
               {{N_("Enabled"),
                 controls::Check(),
                 {[&barcode](const T& verifier) { return verifier.LinkedShape() == &barcode; },
                  [&barcode](T& verifier, bool value) {
                    verifier.SetLinkedShape(value ? &barcode : nullptr);
                  }}},
                {N_("Read offset"),
                 controls::Length({-100, 100, 2, 0.1}),
                 {&T::Distance, &T::SetDistance}},
                {N_("Read timeout"),
                 controls::Number({0, 3000}, N_("ms")),
                 {&T::ReadTimeout, &T::SetReadTimeout}}});
    TFormField* mode = nullptr;
    const auto modeOf = [canVerify](const T& verifier) {
      return canVerify ? verifier.Mode() : TzelVerifierMode::bcvGOODBAD;
    };
    Binder.Add(AddFormGroup(Content(), N_("Mode")),
               {{"",
                 controls::RadioButtons({N_("Goodbad"), N_("Verify")}),
                 {modeOf, &T::SetMode},
                 {.Field = &mode}}});
    mode->Control().findChildren<QRadioButton*>().back()->setEnabled(canVerify);
    UseFixedSize();
    AssignMnemonics(*this);
  }

  TBinder<T> Binder;
};

bool MayTakeOver(QWidget* owner, const TZWDeShapeBase& holder) {
  const QString question =
      QString::asprintf(gettext("Verifier is already assigned to %s. Do you want to continue?"),
                        qUtf8Printable(holder.Name()));
  return ShowTaskDialog(owner, {.Title = Tr("Confirm"),
                                .Content = question,
                                .Icon = QMessageBox::Question,
                                .Buttons = QMessageBox::Yes | QMessageBox::No}) ==
         TModalResult::mrYes;
}

}  // namespace

void ShowBCVerifier(QWidget* owner, TZWDeShapeBase& barcode, bool canVerify,
                    TzelObjectsDB& document) {
  // GetBCVerifier creates a missing verifier, so GetHaveVerifier is called first.
  const T none;
  const T& present = document.GetHaveVerifier() ? document.GetBCVerifier() : none;
  const TZWDeShapeBase* const holder = present.LinkedShape();
  if (holder && holder != &barcode && !MayTakeOver(owner, *holder)) return;
  TfrmBCVerifier dialog(owner, barcode, canVerify);
  dialog.Binder.Load(present);
  if (dialog.ShowModal() != TModalResult::mrOk) return;
  if (!document.GetHaveVerifier() && !dialog.Binder.IsTouched()) return;
  dialog.Binder.StoreAll(document.GetBCVerifier());
  document.SetIsModified(true);
}

}  // namespace orv
