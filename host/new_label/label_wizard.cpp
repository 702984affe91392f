#include "host/new_label/label_wizard.h"

#include <QDialogButtonBox>
#include <QPushButton>
#include <QStackedWidget>
#include <QTabWidget>

#include "host/controls/layouts.h"
#include "host/new_label/layout_page.h"
#include "host/new_label/start_page.h"
#include "host/new_label/stock_page.h"
#include "host/settings/host_settings.h"
#include "model/document/settings/layout_properties.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

// The same as EmptyLabel, but the user can return to the first page.
constexpr TNewDocumentAction kLayoutPage{5};

// The wizard for new labels. "Next" takes the place of OK, and finishes the wizard on the last page
// of each path.
class TfrmLabelWizard : public TzelOKCancelForm {
 public:
  TfrmLabelWizard(QWidget* owner, THostSettings& settings, const QString& importFilters,
                  TzelLayoutProperties& layout);

  std::optional<TLabelWizardResult> Run(TNewDocumentAction action);

 private:
  void showEvent(QShowEvent* event) override;
  void AddButtons();
  void ShowPage(QWidget* page);
  void UpdateButtons();
  bool OnOKButtonClick() override;

  TzelLayoutProperties& FLayout;
  QStackedWidget* FPages = new QStackedWidget;
  TStartPage* FStartPage;
  TStockPage* FStockPage = new TStockPage;
  QTabWidget* FLayoutTabs = new QTabWidget;
  TLayoutPage* FLayoutPage;
  QPushButton* FPrevious;
  QPushButton* FNext;
};

TfrmLabelWizard::TfrmLabelWizard(QWidget* owner, THostSettings& settings,
                                 const QString& importFilters, TzelLayoutProperties& layout)
    : TzelOKCancelForm("frmLabelWizard", N_("Label Creator Wizard"), owner),
      FLayout(layout),
      FStartPage(new TStartPage(importFilters, settings.LabelCreatorWizard())) {
  GetjvFormStorage().AppStorage = &settings.Ini();
  TLabelSizes sizes;
  sizes.Load(GetjvFormStorage());
  FLayoutPage = new TLayoutPage(layout, sizes);
  AddPage(*FLayoutTabs, FLayoutPage, N_("Label / paper"));
  FPages->addWidget(FStartPage);
  FPages->addWidget(FStockPage);
  FPages->addWidget(FLayoutTabs);
  Content().addWidget(FPages);
  resize(820, 560);
  AddButtons();

  connect(FStartPage, &TStartPage::ChoiceChanged, this, &TfrmLabelWizard::UpdateButtons);
  connect(FStartPage, &TStartPage::ShownByDefaultChanged, this, [this, &settings](bool value) {
    RunShowingErrors(this, [&] { settings.SetLabelCreatorWizard(value); });
  });
  connect(FStockPage, &TStockPage::ChoiceChanged, this, &TfrmLabelWizard::UpdateButtons);
  connect(FStockPage, &TStockPage::ChoiceConfirmed, FNext, &QPushButton::click);
}

// The default button can only be set after the button has been added to the window.
void TfrmLabelWizard::showEvent(QShowEvent* event) {
  TzelOKCancelForm::showEvent(event);
  FNext->setDefault(true);
}

void TfrmLabelWizard::AddButtons() {
  Buttons().setStandardButtons(QDialogButtonBox::Cancel);
  FPrevious = NewButton(N_("Previous"), "go-previous");
  FNext = NewButton(N_("Next"), "go-next");
  // Both buttons have the same role, so that they are side by side in this order on every desktop.
  for (QPushButton* const button : {FPrevious, FNext})
    Buttons().addButton(button, QDialogButtonBox::ActionRole);
  connect(FNext, &QPushButton::clicked, this, &QDialog::accept);
  connect(FPrevious, &QPushButton::clicked, this, [this] { ShowPage(FStartPage); });
}

std::optional<TLabelWizardResult> TfrmLabelWizard::Run(TNewDocumentAction action) {
  using enum TNewDocumentAction;
  if (action == EmptyLabel || action == ExistingLabel) FPrevious->hide();
  if (action == ExistingLabel) FStartPage->ChooseDuplicate();
  if (action == EmptyLabel || action == kLayoutPage) FPages->setCurrentWidget(FLayoutTabs);
  UpdateButtons();
  const bool isConfirmed = ShowModal() == TModalResult::mrOk;
  FLayoutPage->Sizes().Save(GetjvFormStorage());
  if (!isConfirmed) return std::nullopt;
  return FStartPage->Choice();
}

void TfrmLabelWizard::ShowPage(QWidget* page) {
  FPages->setCurrentWidget(page);
  UpdateButtons();
  page->setFocus();
  if (page == FStockPage) FStockPage->ListStocks();
}

void TfrmLabelWizard::UpdateButtons() {
  const TLabelWizardResult choice = FStartPage->Choice();
  const bool lacksFile =
      choice.WizardStatus == TWizardStatus::Duplicate && choice.DuplicateLabelName.isEmpty();
  const bool lacksStock = FPages->currentWidget() == FStockPage && !FStockPage->HasChoice();
  FNext->setEnabled(!lacksFile && !lacksStock);
  FPrevious->setEnabled(FPages->currentWidget() != FStartPage);
}

bool TfrmLabelWizard::OnOKButtonClick() {
  const TWizardStatus way = FStartPage->Choice().WizardStatus;
  if (way == TWizardStatus::Duplicate) return true;
  const bool isStock = way == TWizardStatus::FromExistingFormat;
  if (FPages->currentWidget() == FStartPage) {
    ShowPage(isStock ? static_cast<QWidget*>(FStockPage) : FLayoutTabs);
    return false;
  }
  const TItemUpdate update(FLayout);
  if (isStock)
    FStockPage->Fill(FLayout);
  else
    FLayoutPage->Fill(FLayout);
  return true;
}

}  // namespace

std::optional<TLabelWizardResult> ShowLabelWizard(QWidget* owner, THostSettings& settings,
                                                  TNewDocumentAction action,
                                                  const QString& importFilters,
                                                  TzelLayoutProperties& layout) {
  return TfrmLabelWizard(owner, settings, importFilters, layout).Run(action);
}

}  // namespace orv
