#include "plugins/designer/properties/general/rotation_edit.h"

#include <QButtonGroup>
#include <QHBoxLayout>
#include <QRadioButton>

#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

constexpr int kCustom = 4;

}  // namespace

TFieldControl TRotationEdit::Control(const std::function<void()>& edited) {
  auto* const edit = new TRotationEdit(edited);
  return {edit, [edit] { return edit->GetRotation(); },
          [edit](const QVariant& angle) { edit->DoRotation(angle.toDouble()); }};
}

TRotationEdit::TRotationEdit(const std::function<void()>& edited)
    : FChoices(new QButtonGroup(this)), FAngle(new TzelSpinEdit({-359.9, 359.9, 1})) {
  auto* const row = new QHBoxLayout(this);
  row->setContentsMargins({});
  for (const char* const caption :
       {N_("0 deg"), N_("90 deg"), N_("180 deg"), N_("270 deg"), N_("Custom")}) {
    auto* const button = new QRadioButton;
    SetText(*button, caption);
    FChoices->addButton(button, row->count());
    row->addWidget(button);
  }
  KeepTranslated(*FAngle, "suffix", [this] { FAngle->setSuffix(u' ' + Tr("deg")); });
  row->addWidget(FAngle);
  row->addStretch();
  connect(FChoices, &QButtonGroup::idClicked, this, [this, edited] {
    ChoiceChanged();
    edited();
  });
  connect(FAngle, &TzelSpinEdit::Edited, this, edited);
}

double TRotationEdit::GetRotation() const {
  const int choice = FChoices->checkedId();
  if (choice != kCustom) return std::max(choice, 0) * 90;
  // The user can also type a negative angle.
  const double angle = FAngle->FloatValue();
  return angle < 0 ? angle + 360 : angle;
}

void TRotationEdit::DoRotation(double angle) {
  const double quarters = angle / 90;
  const bool isRight = quarters == std::floor(quarters) && quarters >= 0 && quarters < kCustom;
  FAngle->SetFloatValue(angle);
  FChoices->button(isRight ? static_cast<int>(quarters) : kCustom)->setChecked(true);
  ChoiceChanged();
}

void TRotationEdit::SetRightAnglesOnly(bool value) {
  FChoices->button(kCustom)->setEnabled(!value);
}

void TRotationEdit::ChoiceChanged() {
  FAngle->setEnabled(FChoices->checkedId() == kCustom);
}

}  // namespace orv
