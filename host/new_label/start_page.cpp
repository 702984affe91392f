#include "host/new_label/start_page.h"

#include <QButtonGroup>
#include <QCheckBox>
#include <QLabel>
#include <QLineEdit>
#include <QRadioButton>
#include <QToolButton>

#include "host/controls/layouts.h"
#include "packages/framework/controls/button_edit.h"
#include "packages/framework/controls/file_choosers.h"
#include "packages/framework/translation/texts.h"

namespace orv {

TStartPage::TStartPage(const QString& importFilters, bool isShownByDefault)
    : FWays(new QButtonGroup(this)),
      FFileName(new TzelButtonEdit(
          FileChooser(N_("Duplicate an existing label"), importFilters.toUtf8()))),
      FClearContent(new QCheckBox) {
  auto* const column = new QVBoxLayout(this);
  column->setSpacing(12);
  column->addWidget(NewHeading(N_("This wizard helps you create a new label")));
  column->addWidget(NewLabel(N_("Please select")));
  AddWay(TWizardStatus::NewLabel, N_("New label"));
  AddWay(TWizardStatus::Duplicate, N_("Duplicate an existing label"));

  auto* const duplicate = new QWidget;
  auto* const indented = new QVBoxLayout(duplicate);
  indented->setContentsMargins(24, 0, 0, 0);
  FFileName->Edit().setObjectName("edFileName");
  indented->addWidget(FFileName);
  indented->addWidget(FClearContent);
  SetText(*FClearContent, N_("Clear label content"));
  duplicate->setEnabled(false);
  column->addWidget(duplicate);

  AddWay(TWizardStatus::FromExistingFormat, N_("New label from existing format"));
  column->addStretch();
  auto* const hide = new QCheckBox;
  SetText(*hide, N_("Do not display this wizard by default"));
  hide->setChecked(!isShownByDefault);
  column->addWidget(hide);

  FWays->button(static_cast<int>(TWizardStatus::NewLabel))->setChecked(true);
  connect(FWays, &QButtonGroup::idToggled, this, [this, duplicate] {
    duplicate->setEnabled(Choice().WizardStatus == TWizardStatus::Duplicate);
    emit ChoiceChanged();
  });
  connect(&FFileName->Edit(), &QLineEdit::textChanged, this, &TStartPage::ChoiceChanged);
  connect(hide, &QCheckBox::toggled, this,
          [this](bool ticked) { emit ShownByDefaultChanged(!ticked); });
}

void TStartPage::AddWay(TWizardStatus way, const char* caption) {
  auto* const button = new QRadioButton;
  SetText(*button, caption);
  FWays->addButton(button, static_cast<int>(way));
  layout()->addWidget(button);
}

TLabelWizardResult TStartPage::Choice() const {
  const auto way = static_cast<TWizardStatus>(FWays->checkedId());
  if (way != TWizardStatus::Duplicate) return {way};
  return {way, FFileName->Edit().text(), FClearContent->isChecked()};
}

void TStartPage::ChooseDuplicate() {
  FWays->button(static_cast<int>(TWizardStatus::Duplicate))->setChecked(true);
  QMetaObject::invokeMethod(FFileName->findChild<QToolButton*>(), &QToolButton::click,
                            Qt::QueuedConnection);
}

}  // namespace orv
