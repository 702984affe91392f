#include "plugins/designer/properties/widgets/choice_list_editor.h"

#include <QBoxLayout>
#include <QCheckBox>
#include <QRadioButton>
#include <QStackedWidget>

#include "model/document/datasources/connections.h"
#include "model/document/objects_db.h"
#include "packages/framework/translation/texts.h"
#include "plugins/designer/base/base_dialog.h"
#include "plugins/designer/fields/mnemonics.h"
#include "plugins/designer/fields/services.h"
#include "plugins/designer/properties/widgets/fixed_choices.h"
#include "plugins/designer/properties/widgets/lookup_choices.h"

namespace orv {
namespace {

class TfrmChoiceListEditor : public TfrmBaseDialog {
 public:
  explicit TfrmChoiceListEditor(QWidget* owner)
      : TfrmBaseDialog("frmChoiceListEditor", N_("Choice list editor"), owner) {
    auto* const row = new QHBoxLayout;
    Content().addLayout(row);
    const auto add = [row](QAbstractButton* button, const char* caption) {
      button->setObjectName(caption);
      SetText(*button, caption);
      row->addWidget(button);
    };
    add(FFixed, N_("Fixed"));
    add(FDataset, N_("Dataset"));
    row->addStretch();
    add(FSort, N_("Sort list"));
    add(FFixedList, N_("Fixed list"));
    SetHint(*FSort, "", N_("If checked, list is sorted"));

    auto* const pages = new QStackedWidget;
    pages->addWidget(FChoices);
    pages->addWidget(FLookup);
    Content().addWidget(pages);
    connect(FDataset, &QRadioButton::toggled, this, [this, pages](bool isLookup) {
      pages->setCurrentIndex(isLookup);
      AssignMnemonics(*this);
    });
    connect(FSort, &QCheckBox::toggled, FChoices, &TFixedChoices::SetSorted);
    resize(575, 500);
  }

  void Load(TzelObjectsDB& document, TzelPrompt& prompt, TzelPromptUse use) {
    const bool isFormular = use == TzelPromptUse::zelpuFormular;
    const bool hasLookup = prompt.GetDataBehavior() == TzelDataBehavior::zeldbOLEDatabase;
    // A lookup prompt remains one, even if its database is currently unavailable.
    const bool canLookUp = services::DBPluginExists() && isFormular &&
                           (hasLookup || document.GetDBConnections().IsADatasourceActive());
    FChoices->Load(prompt.ChoiceList());
    FSort->setChecked(prompt.ChoiceList().Sorted() || prompt.GetLookupDataLink().Sorted());
    FFixedList->setChecked(!prompt.EditList());
    FFixedList->setVisible(isFormular);
    FDataset->setVisible(services::DBPluginExists());
    FDataset->setEnabled(canLookUp);
    if (canLookUp) FLookup->Load(document, prompt.GetLookupDataLink());
    const bool isLookup = canLookUp && hasLookup;
    (isLookup ? FDataset : FFixed)->setChecked(true);
    if (!isLookup) FChoices->setFocus();
    AssignMnemonics(*this);
  }

  void Store(TzelPrompt& prompt) const {
    TzelLookupDatalink& link = prompt.GetLookupDataLink();
    prompt.ChoiceList().SetSorted(FSort->isChecked());
    FChoices->Store(prompt.ChoiceList());
    prompt.SetEditList(!FFixedList->isChecked());
    FDataset->isChecked() ? FLookup->Store(link) : link.ClearLink();
    link.SetSorted(FSort->isChecked());
  }

 private:
  QRadioButton* FFixed = new QRadioButton;
  QRadioButton* FDataset = new QRadioButton;
  QCheckBox* FSort = new QCheckBox;
  QCheckBox* FFixedList = new QCheckBox;
  TFixedChoices* FChoices = new TFixedChoices;
  TLookupChoices* FLookup = new TLookupChoices;
};

}  // namespace

TModalResult ShowChoiceList(QWidget* owner, TzelObjectsDB& document, TzelPrompt& prompt,
                            TzelPromptUse use) {
  TfrmChoiceListEditor dialog(owner);
  dialog.Load(document, prompt, use);
  const TModalResult result = dialog.ShowModal();
  if (result == TModalResult::mrOk) dialog.Store(prompt);
  return result;
}

}  // namespace orv
