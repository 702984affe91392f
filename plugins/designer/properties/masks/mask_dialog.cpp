#include "plugins/designer/properties/masks/mask_dialog.h"

#include <QAction>
#include <QDialogButtonBox>
#include <QFormLayout>
#include <QPushButton>

#include "common/text/translate.h"
#include "model/document/masks/mask.h"
#include "packages/framework/binder/binder.h"
#include "packages/framework/controls/command.h"
#include "plugins/designer/base/base_dialog.h"
#include "plugins/designer/fields/buttons.h"
#include "plugins/designer/fields/mnemonics.h"

namespace orv {
namespace {

using enum TzelPromptCase;

constexpr TNumberRange kCount{0, 99};

template <typename Mask>
class TfrmMaskDialog : public TfrmBaseDialog {
 public:
  explicit TfrmMaskDialog(QWidget* owner)
      : TfrmBaseDialog("frmMaskDialog", N_("Mask settings"), owner) {
    UseFixedSize();
  }

  TFormField& AddCaseConversion(const typename TBinder<Mask>::TAccess& access) {
    TFormField* field = nullptr;
    const auto cases = controls::RadioButtons(
        {N_("No case change"), N_("Force to lowercase"), N_("Force to uppercase")});
    Binder.Add(AddFormGroup(Content(), N_("Case conversion")),
               {{"", cases, access, {.Field = &field}}});
    return *field;
  }

  bool IsConfirmed() {
    AssignMnemonics(*this);
    return ShowModal() == TModalResult::mrOk;
  }

  TBinder<Mask> Binder;
  QFormLayout& Type = AddFormGroup(Content(), N_("Type"));
};

QString MissingCharOf(const TzelMask& mask) {
  return mask.MissingChar().isNull() ? QString() : mask.MissingChar();
}

void SetMissingChar(TzelMask& mask, const QString& text) {
  mask.SetMissingChar(text.isEmpty() ? QChar() : text.front());
}

TzelPromptCase CaseOf(const TzelMask& mask) {
  return mask.ToLower()   ? zelPromptCaseLower
         : mask.ToUpper() ? zelPromptCaseUpper
                          : zelPromptCaseNo;
}

void SetCase(TzelMask& mask, TzelPromptCase letterCase) {
  mask.SetToLower(letterCase == zelPromptCaseLower);
  mask.SetToUpper(letterCase == zelPromptCaseUpper);
}

}  // namespace

bool ShowMaskDialog(QWidget* owner, TzelMask& mask) {
  TfrmMaskDialog<TzelMask> dialog(owner);
  dialog.Binder.Add(dialog.Type,
                    {{N_("Replace char"),
                      controls::Text(1),
                      {MissingCharOf, SetMissingChar},
                      {.Hint = N_("Missing input chars will be replaced with this char")}},
                     {N_("DigitsBeforeComma"),
                      controls::Number(kCount),
                      {&TzelMask::Digits, &TzelMask::SetDigits}},
                     {N_("DigitsAfterComma"),
                      controls::Number(kCount),
                      {&TzelMask::DigitsAfterComma, &TzelMask::SetDigitsAfterComma}}});
  dialog.AddCaseConversion({CaseOf, SetCase});

  bool wasReset = false;
  const TCommand reset{"actResetMask",
                       N_("Reset mask"),
                       N_("Resets the mask to the default values"),
                       "edit-clear",
                       "",
                       [&] {
                         wasReset = true;
                         dialog.Binder.Load(TzelMask());
                       }};
  dialog.Type.parentWidget()->addAction(MakeAction(dialog, reset));
  dialog.Type.parentWidget()->setContextMenuPolicy(Qt::ActionsContextMenu);
  dialog.Buttons().addButton(MakePushButton(reset.Caption, reset.Hint, reset.Execute),
                             QDialogButtonBox::ResetRole);

  dialog.Binder.Load(mask);
  if (!dialog.IsConfirmed() || !(wasReset || dialog.Binder.IsTouched())) return false;
  const TPartUpdate update(mask);
  if (wasReset) mask.Clear();
  dialog.Binder.Store(mask);
  return true;
}

bool ShowMaskDialog(QWidget* owner, TzelPromptMaskRec& mask) {
  using T = TzelPromptMaskRec;
  TfrmMaskDialog<T> dialog(owner);
  TFormField* allowed = nullptr;
  TFormField* letterCase = nullptr;
  const auto enableCase = [&] {
    using enum TzelPromptMaskAllowedChars;
    letterCase->SetEnabled(allowed->Value<TzelPromptMaskAllowedChars>() != zelPromptMCharsDigits);
  };
  dialog.Binder.Add(dialog.Type,
                    {{N_("InputLength"), controls::Number(kCount), &T::Length},
                     {N_("SpaceCharacterAllowed"), controls::Check(), &T::SpaceCharAllowed},
                     {"",
                      controls::RadioButtons({N_("All"), N_("Numeric only"), N_("Alpha only")}),
                      &T::AllowedChars,
                      {.Field = &allowed, .OnEdit = enableCase}}});
  letterCase = &dialog.AddCaseConversion(&T::ToCase);
  dialog.Binder.Load(mask);
  enableCase();
  if (!dialog.IsConfirmed() || !dialog.Binder.IsTouched()) return false;
  dialog.Binder.Store(mask);
  return true;
}

}  // namespace orv
