#include "plugins/tools/data_source_wizard/boxes/server_boxes.h"

#include <QFileInfo>
#include <QGroupBox>
#include <QLineEdit>
#include <QRegularExpressionValidator>
#include <QSpinBox>

#include "plugins/tools/data_source_wizard/boxes/configured_edit.h"
#include "plugins/tools/data_source_wizard/boxes/data_link_dialog.h"
#include "plugins/tools/wizard_parts/controls.h"

namespace orv::dbwizard {

using namespace wizards;

TzelDBConnectionBox::TzelDBConnectionBox(const TConnectionDraft& draft, const TBoxContext& context)
    : TzelCustomConnectionBox(draft, context) {
  AddLoginGroup();
  FSettings->setRowWrapPolicy(QFormLayout::WrapAllRows);
  AddRow(*FSettings, N_("Connection string"),
         ConfiguredEdit(FDraft.ConnectionString,
                        N_("Click here to configure the data connection link"),
                        [this](QWidget&, const QString&) { return PromptDataSource(); }));
}

std::optional<QString> TzelDBConnectionBox::PromptDataSource() {
  TDataLinkDialog dialog(this, FDraft.ConnectionString, FDraft.Login);
  if (dialog.ShowModal() != TModalResult::mrOk) return {};
  FDraft.ChosenTable = QFileInfo(dialog.TextFile()).fileName();
  if (!FDraft.ChosenTable.isEmpty()) ReadOtherFile(FDraft.ChosenTable);
  FDraft.Login = dialog.Login();
  ShowLogin();
  return dialog.ConnectionString();
}

TzelDBCConnectionBox::TzelDBCConnectionBox(const TConnectionDraft& draft,
                                           const TBoxContext& context)
    : TzelDBConnectionBox(draft, context) {
  static const QRegularExpression kIPv4(
      QStringLiteral(R"((%1\.){3}%1)").arg(u"(25[0-5]|2[0-4][0-9]|[01]?[0-9]?[0-9])"));
  auto* const address = new QLineEdit(FDraft.IPAddress);
  address->setValidator(new QRegularExpressionValidator(kIPv4, address));
  connect(address, &QLineEdit::textEdited,
          [this](const QString& text) { FDraft.IPAddress = text; });
  auto* const port = new QSpinBox;
  port->setRange(0, 65535);
  port->setValue(FDraft.IPPort);
  connect(port, &QSpinBox::valueChanged, [this](int value) { FDraft.IPPort = value; });

  auto* const group = Captioned<QGroupBox>(N_("DBC server"), "title");
  auto* const form = new QFormLayout(group);
  AddRow(*form, N_("IP address"), address);
  AddRow(*form, N_("IP port"), port);
  FSettings->addRow(group);
}

}  // namespace orv::dbwizard
