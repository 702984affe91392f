#include "plugins/tools/data_source_wizard/boxes/file_boxes.h"

#include <QLineEdit>

#include "model/document/database/providers.h"
#include "packages/framework/controls/button_edit.h"
#include "packages/framework/controls/file_choosers.h"
#include "packages/framework/waiting/waiting.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::dbwizard {

using namespace wizards;

void TFileConnectionBox::Commit() {
  if (!std::exchange(FIsEdited, false)) return;
  QString text;
  Attempt(this, [&] { text = CreateConnectionString(GetProviderNames()); });
  if (!text.isEmpty()) FDraft.ConnectionString = text;
}

void TFileConnectionBox::AddFileEdit(const char* caption, const char* filter, QString& fileName) {
  auto* const edit = new TzelButtonEdit(FileChooser(caption, filter));
  edit->Edit().setText(fileName);
  connect(edit, &TzelButtonEdit::Edited, [this, edit, &fileName] {
    fileName = edit->Edit().text();
    FIsEdited = true;
  });
  AddRow(*FSettings, caption, edit);
}

TzelXLSConnectionBox::TzelXLSConnectionBox(const TConnectionDraft& draft,
                                           const TBoxContext& context)
    : TFileConnectionBox(draft, context), FLink(TExcelLink::Read(draft.ConnectionString)) {
  AddFileEdit(N_("Excel file"),
              N_("Excel file (*.xlsx)|*.xlsx|Excel 97-2003 file (*.xls)|*.xls|Excel Open XML "
                 "binary(*.xlsb)|*.xlsb|Excel Open XML with macros(*.xlsm)|*.xlsm"),
              FLink.FileName);
  const auto addSwitch = [this](const char* caption, const char* hint, bool& value) {
    auto* const box = Captioned<QCheckBox>(caption);
    SetHint(*box, "", hint);
    box->setChecked(value);
    connect(box, &QCheckBox::toggled, [this, &value](bool on) {
      value = on;
      FIsEdited = true;
    });
    FSettings->addRow(box);
    return box;
  };
  QCheckBox* const firstRow =
      addSwitch(N_("First row contains column names"), N_("Uncheck if there is no column header"),
                FLink.FirstRowHasNames);
  QCheckBox* const asText =
      addSwitch(N_("Treat data as text"), N_("Check if all columns need to be treated as text"),
                FLink.DataAsText);
  connect(firstRow, &QCheckBox::toggled, [asText](bool on) {
    if (!on) asText->setChecked(true);
  });
}

TzelAccessConnectionBox::TzelAccessConnectionBox(const TConnectionDraft& draft,
                                                 const TBoxContext& context)
    : TFileConnectionBox(draft, context), FLink(TAccessLink::Read(draft.ConnectionString)) {
  AddLoginGroup();
  AddFileEdit(N_("Access file"),
              N_("Access 2007-2013 file (*.accdb)|*.accdb|Access 97-2003 file (*.mdb)|*.mdb"),
              FLink.FileName);
  AddFileEdit(N_("Access system database file"), N_("Access system database file (*.mdw)|*.mdw"),
              FLink.SystemDatabase);
  auto* const password = new QLineEdit(FLink.Password);
  password->setEchoMode(QLineEdit::Password);
  connect(password, &QLineEdit::textEdited, [this](const QString& text) {
    FLink.Password = text;
    FIsEdited = true;
  });
  AddRow(*FSettings, N_("Database password"), password);
}

}  // namespace orv::dbwizard
