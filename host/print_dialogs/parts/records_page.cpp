#include "host/print_dialogs/parts/records_page.h"

#include <QButtonGroup>
#include <QComboBox>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QRadioButton>
#include <QSpinBox>

#include "host/controls/layouts.h"
#include "host/print_dialogs/parts/dialog_parts.h"
#include "model/document/datasources/connections.h"
#include "packages/framework/printing/print_qty.h"
#include "packages/framework/translation/texts.h"

namespace orv {

using enum TRecordChoice;

TRecordsPage::TRecordsPage(TPrintOptions& options)
    : FOptions(options),
      FChoices(new QButtonGroup(this)),
      FAllIndicator(NewPlainLabel()),
      FRange(new QWidget),
      FFrom(NewCountEdit("seFrom", 1)),
      FTo(NewCountEdit("seTo", 1)),
      FFilter(new QLineEdit),
      FQtyField(new QComboBox) {
  FAllIndicator->setObjectName("laAll");
  FQtyField->setObjectName("cmbQtyField");
  SetText(*FFilter, N_("Type in a filter"), "placeholderText");
  SetHint(*FFilter, "", N_("Type in a filter syntax, for easier filter creation use the grid"));
  auto* const range = new QHBoxLayout(FRange);
  range->setContentsMargins({});
  for (const auto& [caption, edit] :
       {std::pair{N_("From"), FFrom}, std::pair{N_("RangeTo"), FTo}}) {
    QLabel* const label = NewLabel(caption);
    label->setBuddy(edit);
    range->addWidget(label);
    range->addWidget(edit, 1);
  }
  QPushButton* const view = NewButton(N_("View database"), "view-file-columns");

  auto* const grid = new QGridLayout(this);
  grid->addWidget(AddChoice(Current, N_("Print current record")), 0, 0);
  grid->addWidget(AddChoice(All, N_("Print all records")), 1, 0);
  grid->addWidget(FAllIndicator, 1, 1, Qt::AlignLeft);
  grid->addWidget(AddChoice(Range, N_("Print range of records")), 2, 0);
  grid->addWidget(FRange, 2, 1);
  grid->addWidget(AddChoice(Filter, N_("Use a filter")), 3, 0);
  grid->addWidget(FFilter, 3, 1);
  grid->addWidget(view, 4, 1, Qt::AlignLeft);
  grid->addWidget(NewLabel(N_("Qty Field")), 5, 0);
  grid->addWidget(FQtyField, 5, 1);
  grid->setColumnStretch(1, 1);
  grid->setRowStretch(6, 1);

  connect(view, &QPushButton::clicked, this, &TRecordsPage::ViewDatabaseClicked);
  // The range cannot end before it begins, because nothing would be printed. A corrected digit must
  // not move its end.
  FFrom->setKeyboardTracking(false);
  connect(FFrom, &QSpinBox::valueChanged, FTo, &QSpinBox::setMinimum);
  for (const QSpinBox* const edit : {FFrom, FTo})
    connect(edit, &QSpinBox::valueChanged, this, &TRecordsPage::ChoiceChanged);
  connect(FQtyField, &QComboBox::activated, this, &TRecordsPage::ChooseQtyField);
  connect(FChoices, &QButtonGroup::idClicked, this, [this](int id) {
    FOptions.Records = static_cast<TRecordChoice>(id);
    emit ChoiceChanged();
  });
}

QAbstractButton* TRecordsPage::AddChoice(TRecordChoice choice, const char* caption) {
  auto* const button = new QRadioButton;
  SetText(*button, caption);
  FChoices->addButton(button, static_cast<int>(choice));
  return button;
}

void TRecordsPage::SetConnections(TzelDBConnections* value) {
  FConnections = value;
  FQtyField->clear();
  const TzelDBConnection* const connection = value ? value->GetActiveConnection() : nullptr;
  if (!connection) return;
  FQtyField->addItem(Tr("<Remove quantity field>"));
  FQtyField->addItems(connection->GetQtyFieldNamesCandidates());
  const QString& name = connection->QtyFieldName();
  if (!name.isEmpty() && FQtyField->findText(name, Qt::MatchFixedString) < 0)
    FQtyField->addItem(name);
  FQtyField->setCurrentIndex(FQtyField->findText(name, Qt::MatchFixedString));
}

void TRecordsPage::ChooseQtyField(int index) {
  TzelDBConnection* const connection = FConnections ? FConnections->GetActiveConnection() : nullptr;
  if (index == 0) FQtyField->setCurrentIndex(-1);
  if (connection) connection->SetQtyFieldName(FQtyField->currentText());
  emit ChoiceChanged();
}

void TRecordsPage::ShowOptions(const TzelPrintQty& qty) {
  setEnabled(FOptions.PrintDatabase.Holds());
  for (const TRecordChoice choice : {All, Range, Filter})
    FChoices->button(static_cast<int>(choice))->setEnabled(!FOptions.InfinitePrint.On);
  FChoices->button(static_cast<int>(FOptions.Records))->setChecked(true);
  FRange->setEnabled(FOptions.Records == Range);
  FFilter->setEnabled(FOptions.Records == Filter);

  const int count = FConnections ? FConnections->RecordCount() : 0;
  for (QSpinBox* const edit : {FFrom, FTo}) edit->setMaximum(std::max(count, 1));
  FAllIndicator->setText(qty.UseRecordQtyList
                             ? QString::number(qty.RecordQtyList.size())
                             : Tr("All (%d)").replace(QLatin1String("%d"), QString::number(count)));
  FAllIndicator->setStyleSheet(
      QStringLiteral("color: white; background: %1; border-radius: 7px; padding: 1px 7px")
          .arg(QLatin1String(qty.UseRecordQtyList ? "#c0392b" : "#707070")));
}

QString TRecordsPage::ChosenText(const TzelPrintQty& qty) const {
  if (!FConnections || !FOptions.PrintDatabase.Holds()) return {};
  if (FOptions.Records == Current) return Tr("(current record)");
  if (FOptions.Records == Filter) return Tr("(filtered records)");
  const int count = FOptions.Records == Range ? FTo->value() - FFrom->value() + 1
                    : qty.UseRecordQtyList    ? static_cast<int>(qty.RecordQtyList.size())
                                              : FConnections->RecordCount();
  return count == 1 ? Tr("(1 record)") : Tr("(%1 records)").arg(count);
}

QString TRecordsPage::UsedQtyField() const {
  const TzelDBConnection* const connection =
      FConnections && FOptions.PrintsManyRecords() ? FConnections->GetActiveConnection() : nullptr;
  return connection ? connection->QtyFieldName() : QString();
}

void TRecordsPage::FillRequest(TzelPrintQty& qty) const {
  const TRecordChoice choice = FOptions.Records;
  qty.PrintDatabase = FOptions.PrintsManyRecords();
  // Earlier ticked records must not override a filter that was chosen later.
  qty.UseRecordQtyList = qty.UseRecordQtyList && choice == All;
  if (!qty.UseRecordQtyList) qty.RecordQtyList.clear();
  qty.RecordFrom = choice == Range ? FFrom->value() : 0;
  qty.RecordTo = choice == Range ? FTo->value() : 0;
  qty.Filter = choice == Filter ? FFilter->text() : QString();
  qty.QtyFieldName = UsedQtyField();
}

}  // namespace orv
