#include "plugins/tools/symbology_wizard/item_page.h"

#include <QAction>
#include <QGroupBox>
#include <QLineEdit>
#include <QRadioButton>
#include <QScrollArea>
#include <QSpinBox>

#include "packages/framework/forms/task_dialog.h"
#include "plugins/tools/symbology_wizard/printed_items.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::bcwizard {

using namespace wizards;

namespace {

// Returns the line for an item. The items of a contact card contain the English name of their
// property, which is translated here.
QString LineOf(const TzelBCConstructionItem& item) {
  const QString line = item.GetDisplayAI(false);
  return item.vCardTag.isEmpty() ? line : CatalogueText(item.AI) + line.mid(item.AI.size());
}

}  // namespace

TItemPage::TItemPage(TzelBCConstruction& items, TIdentifiers identifiers, TzelObjectsDB* label)
    : FItems(items),
      FIdentifiers(std::move(identifiers)),
      FLabel(label),
      FIdentifierList(new TIdentifierList(FIdentifiers.Rows)),
      FExtension(new QSpinBox),
      FResultList(new QListWidget),
      FFixed(Captioned<QRadioButton>(N_("Fixed"))),
      FLinked(Captioned<QRadioButton>(N_("Datasource"))),
      FValue(new QLineEdit),
      FValidator(new TValueValidator(FIdentifiers.Mode, this)),
      FCheckDigit(Captioned<QCheckBox>(N_("Include check digit"))),
      FTree(new TDataTree(label)),
      FExample(NewPlainLabel()),
      FPrinted(NewWrappedLabel()) {
  FExample->setFont(std::unique_ptr<QLabel>(NewHeading(""))->font());
  FExample->setWordWrap(true);
  FExample->setTextInteractionFlags(Qt::TextSelectableByMouse);
  auto* const scroller = new QScrollArea;
  scroller->setFrameShape(QFrame::NoFrame);
  scroller->setWidgetResizable(true);
  scroller->setWidget(FExample);
  scroller->setFixedHeight(3 * fontMetrics().height());
  scroller->setFocusPolicy(Qt::NoFocus);
  auto* const example = Captioned<QGroupBox>(N_("Result example"), "title");
  auto* const rows = new QVBoxLayout(example);
  rows->addWidget(scroller);
  rows->addWidget(FPrinted);

  auto* const grid = new QGridLayout(this);
  grid->setContentsMargins({});
  grid->addLayout(MakeIdentifiersSide(), 0, 0, 2, 1);
  grid->addLayout(MakeItemsList(), 0, 1);
  grid->addWidget(MakeValueGroup(), 1, 1);
  grid->addWidget(example, 2, 0, 1, 2);
  grid->setRowStretch(0, 2);
  grid->setRowStretch(1, 3);
  grid->setColumnStretch(0, 1);
  grid->setColumnStretch(1, 1);
}

QLayout* TItemPage::MakeIdentifiersSide() {
  FExtension->setRange(0, 9);
  auto* const extension = Captioned<QGroupBox>(N_("AI extension"), "title");
  AddRow(*new QFormLayout(extension), N_("x ="), FExtension);
  // The group occupies its space even while it is hidden. Otherwise the list would shrink during a
  // double click, and the second click would miss the row.
  QSizePolicy keepsItsPlace = extension->sizePolicy();
  keepsItsPlace.setRetainSizeWhenHidden(
      std::ranges::any_of(FIdentifiers.Rows, &TIdentifier::HasExtension));
  extension->setSizePolicy(keepsItsPlace);
  extension->hide();
  connect(FIdentifierList, &QListWidget::currentRowChanged, extension, [this, extension](int row) {
    extension->setVisible(row >= 0 && FIdentifiers.Rows[row].HasExtension);
  });
  FIdentifierList->OnChoose = [this] { AddItem(); };

  auto* const column = new QVBoxLayout;
  column->addWidget(NewHeading(N_("Double-click on AI to add it")));
  column->addWidget(FIdentifierList);
  column->addWidget(extension);
  return column;
}

QLayout* TItemPage::MakeItemsList() {
  connect(FResultList, &QListWidget::currentRowChanged, this, &TItemPage::ShowSelected);
  FMoveUp = MakeAction(*this, {"actMoveUp", N_("Move up"), N_("Move selected identifier up."),
                               "go-up", "", [this] { MoveItem(-1); }});
  FMoveDown =
      MakeAction(*this, {"actMoveDown", N_("Move down"), N_("Move selected identifier down."),
                         "go-down", "", [this] { MoveItem(1); }});
  FDelete = MakeAction(*this, {"actDelete", N_("Delete"), N_("Delete selected identifier."),
                               "edit-delete", "", [this] { DeleteItem(); }});
  auto* const buttons = new QVBoxLayout;
  for (QAction* const action : {FMoveUp, FMoveDown, FDelete}) buttons->addWidget(ButtonOf(action));
  buttons->addStretch();

  auto* const grid = new QGridLayout;
  grid->addWidget(NewHeading(N_("List of selected AIs")), 0, 0);
  grid->addWidget(FResultList, 1, 0);
  grid->addLayout(buttons, 1, 1);
  return grid;
}

QWidget* TItemPage::MakeValueGroup() {
  FFixed->setChecked(true);
  FValue->setValidator(FValidator);
  connect(FValue, &QLineEdit::textEdited, this, &TItemPage::TakeValue);
  for (QRadioButton* const choice : {FFixed, FLinked})
    connect(choice, &QRadioButton::clicked, this, &TItemPage::TakeValue);
  FTree->OnChoose = [this] { TakeValue(); };
  SetHint(*FCheckDigit, "", N_("Computes the last digit. Type the number without it."));
  connect(FCheckDigit, &QCheckBox::clicked, this, [this](bool on) {
    Selected()->CheckDigit = on ? CheckDigitOf(*Selected()) : QString();
    ValueChanged();
  });

  FValueGroup = Captioned<QGroupBox>(N_("Value"), "title");
  auto* const grid = new QGridLayout(FValueGroup);
  grid->addWidget(FFixed, 0, 0);
  grid->addWidget(FValue, 0, 1);
  grid->addWidget(FLinked, 1, 0, Qt::AlignTop);
  grid->addWidget(FTree, 1, 1);
  grid->addWidget(FCheckDigit, 2, 1);
  return FValueGroup;
}

TzelBCConstructionItem* TItemPage::Selected() const {
  const int row = FResultList->currentRow();
  return row >= 0 && row < FItems.Count() ? &FItems.GetItem(row) : nullptr;
}

QString TItemPage::CheckDigitOf(const TzelBCConstructionItem& item) const {
  for (const TIdentifier& row : FIdentifiers.Rows)
    if (row.Values.AI == item.AI) return row.Values.CheckDigit;
  return {};
}

QString TItemPage::Result() const {
  if (FIdentifiers.Mode != TzelBarcodeWizardMode::bcwvCard || FItems.Count() > 0)
    return FItems.GetCompleteResult();
  // Even a card without items contains its beginning, its end and an empty name.
  TzelBCConstruction card(FItems.Owner());
  card.SetWizardMode(FIdentifiers.Mode);
  card.Add().vCardTag = "N:";
  return card.GetCompleteResult();
}

void TItemPage::ShowItems(int selected) {
  const QSignalBlocker quiet(FResultList);
  FResultList->clear();
  for (const TzelBCConstructionItem& item : FItems.All()) FResultList->addItem(LineOf(item));
  FResultList->setCurrentRow(std::min(selected, FItems.Count() - 1));
  ShowSelected();
}

void TItemPage::ShowSelected() {
  const TzelBCConstructionItem* const item = Selected();
  FCheckDigit->setVisible(item && !CheckDigitOf(*item).isEmpty());
  if (item) {
    FValidator->SetRules(*item);
    FValue->setText(item->Data);
    (item->IsLinked() ? FLinked : FFixed)->setChecked(true);
    FTree->ShowDataLink(item->Datalink());
    FCheckDigit->setChecked(!item->CheckDigit.isEmpty());
  }
  EnableControls();
  ShowResult();
}

void TItemPage::ShowResult() {
  FExample->setText(Result().trimmed());
  FPrinted->setText(PrintedLine(FItems, FLabel, [this] {
    // The items themselves have no result during an update.
    TzelBCConstruction copy{TPartOwner()};
    copy.SetWizardMode(FItems.WizardMode());
    for (const TzelBCConstructionItem& item : FItems.All()) {
      TConstructionItemValues& values = copy.Add();
      values = item;
      values.Data = item.GetSourceText();
    }
    return copy.GetCompleteResult();
  }));
  FPrinted->setVisible(!FPrinted->text().isEmpty());
}

void TItemPage::EnableControls() {
  const int row = FResultList->currentRow();
  FMoveUp->setEnabled(row > 0);
  FMoveDown->setEnabled(row >= 0 && row < FItems.Count() - 1);
  FDelete->setEnabled(row >= 0);
  FValueGroup->setEnabled(row >= 0);
  FValue->setEnabled(FFixed->isChecked());
  FTree->setEnabled(FLinked->isChecked());
}

void TItemPage::ValueChanged() {
  FResultList->currentItem()->setText(LineOf(*Selected()));
  ShowResult();
}

void TItemPage::AddItem() {
  const TIdentifier& row = FIdentifiers.Rows[FIdentifierList->currentRow()];
  if (FItems.ItemByAI(row.Values.AI)) {
    return ShowError(
        this, QString::asprintf(gettext("The identifier %s has already been added to the barcode!"),
                                qUtf8Printable(CatalogueText(row.Values.AI))));
  }
  FItems.SetWizardMode(FIdentifiers.Mode);
  TzelBCConstructionItem& item = FItems.Add();
  static_cast<TConstructionItemValues&>(item) = row.Values;
  if (const qsizetype x = item.AI.indexOf(u'x', 0, Qt::CaseInsensitive); row.HasExtension && x >= 0)
    item.AI.replace(x, 1, QString::number(FExtension->value()));

  // The new item gets the value that the controls show.
  FValidator->SetRules(item);
  if (FFixed->isChecked())
    item.Data = FValidator->Fitted(FValue->text()).trimmed();
  else if (FTree->LinkToCurrent(item.Datalink()))
    item.Data = item.GetSourceText().trimmed();
  ShowItems(FItems.Count() - 1);
  if (FValue->isEnabled()) {
    FValue->setFocus();
    FValue->selectAll();
  }
}

void TItemPage::MoveItem(int distance) {
  const int target = FResultList->currentRow() + distance;
  Selected()->SetIndex(target);
  ShowItems(target);
}

void TItemPage::DeleteItem() {
  const int row = FResultList->currentRow();
  FItems.Delete(row);
  ShowItems(row);
}

void TItemPage::TakeValue() {
  TzelBCConstructionItem& item = *Selected();
  if (FFixed->isChecked()) {
    item.Datalink().ClearLink();
    // The edit field may still contain the text of a link, which need not follow the rules for this
    // item.
    item.Data = FValidator->Fitted(FValue->text()).trimmed();
    if (item.Data != FValue->text().trimmed()) FValue->setText(item.Data);
  } else if (FTree->LinkToCurrent(item.Datalink())) {
    item.Data = item.GetSourceText().trimmed();
  }
  EnableControls();
  ValueChanged();
}

}  // namespace orv::bcwizard
