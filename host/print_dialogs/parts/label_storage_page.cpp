#include "host/print_dialogs/parts/label_storage_page.h"

#include <QCheckBox>
#include <QFormLayout>
#include <QLabel>

#include "common/errors.h"
#include "host/controls/layouts.h"
#include "model/document/datasources/db_connection.h"
#include "packages/aux/core/records/combo_box.h"
#include "packages/framework/translation/texts.h"

namespace orv {
namespace {

void Fill(QComboBox& list, const std::function<QStringList()>& ask, const QString& chosen) {
  list.clear();
  try {
    list.addItems(ask());
  } catch (const Ezel&) {
    if (!chosen.isEmpty()) list.addItem(chosen);
  }
  list.setCurrentIndex(list.findText(chosen, Qt::MatchFixedString));
}

}  // namespace

TLabelStoragePage::TLabelStoragePage() {
  auto* const rows = new QFormLayout(this);
  rows->setContentsMargins({});
  using TStorage = TzelDBLabelStorage;
  const auto addList = [&](const char* name, const char* caption, auto set) {
    auto* const list = new TAdvComboBox;
    list->setObjectName(name);
    rows->addRow(NewLabel(caption), list);
    connect(list, &QComboBox::activated, this, [this, list, set] {
      (FConnection->LabelStorage().*set)(list->currentText());
      if (list == FTable) ListFields();
      emit Edited();
    });
    return list;
  };
  FTable = addList("cmbTable", N_("Table name"), &TStorage::SetTableName);
  FNameField = addList("cmbNameField", N_("Name field"), &TStorage::SetNameField);
  FLabelField = addList("cmbLabelField", N_("Label content field"), &TStorage::SetLabelField);

  auto* const options = new QHBoxLayout;
  const auto addOption = [&](const char* caption, auto set) {
    auto* const box = new QCheckBox;
    SetText(*box, caption);
    options->addWidget(box);
    connect(box, &QCheckBox::clicked, this,
            [this, set](bool on) { (FConnection->LabelStorage().*set)(on); });
    return box;
  };
  FFonts = addOption(N_("Fonts"), &TStorage::SetSendFonts);
  FPictures = addOption(N_("Pictures"), &TStorage::SetSendPictures);
  options->addStretch();
  rows->addRow(NewLabel(N_("Upload options")), options);
  SetConnection(nullptr);
}

void TLabelStoragePage::SetConnection(TzelDBConnection* value) {
  FConnection = value;
  setEnabled(value != nullptr);
  for (QComboBox* const list : {FTable, FNameField, FLabelField}) list->clear();
  if (!value) return;
  const TzelDBLabelStorage& storage = value->LabelStorage();
  Fill(
      *FTable, [&] { return value->GetTableList(false); }, storage.TableName());
  ListFields();
  FFonts->setChecked(storage.SendFonts());
  FPictures->setChecked(storage.SendPictures());
}

void TLabelStoragePage::ListFields() {
  const auto ask = [this] {
    const QString table = FTable->currentText();
    return table.isEmpty() ? QStringList() : FConnection->GetTableFieldNames(table);
  };
  Fill(*FNameField, ask, FConnection->LabelStorage().NameField());
  Fill(*FLabelField, ask, FConnection->LabelStorage().LabelField());
}

bool TLabelStoragePage::IsComplete() const {
  return std::ranges::all_of(std::array{FTable, FNameField, FLabelField},
                             [](const QComboBox* list) { return list->currentIndex() >= 0; });
}

}  // namespace orv
