#include "printers/port_list.h"

#include <QAction>

#include "common/text/translate.h"
#include "packages/framework/forms/task_dialog.h"
#include "platform/monitor_client.h"
#include "platform/port_queries.h"
#include "printers/port_dialog.h"
#include "printers/spooler_client.h"

namespace orv::printers {

TPortList::TPortList(QWidget* parent)
    : TListPanel({N_("Port name"), N_("Connection"), N_("Address"), N_("Printers")},
                 N_("No port has been added yet."), parent) {
  AddCommand(
      "addPort", N_("Add port..."), "list-add", [this] { Edit({}); }, [] { return true; });
  SetDefaultCommand(AddCommand("changePort", N_("Change or test..."), "document-edit",
                               [this] { Edit(Selected()); }));
  AddCommand("deletePort", N_("Delete"), "edit-delete", [this] {
    Delete();
  })->setShortcut(QKeySequence::Delete);
}

void TPortList::Refresh() {
  const std::vector<TPrinterEntry> printers = ListPrinters();
  QList<QStringList> rows;
  for (const QString& name : ListPorts()) {
    const auto port = platform::ReadPortSettings(name.toStdU16String());
    if (!port) continue;
    const auto type = static_cast<platform::PortType>(port->Type);
    QString address = QString::fromStdU16String(platform::DeviceOfPort(*port));
    if (platform::IsNetworkPort(type)) address += u':' + QString::number(port->PortNumber);
    QStringList users;
    for (const TPrinterEntry& printer : printers)
      if (printer.Port.compare(name, Qt::CaseInsensitive) == 0) users.append(printer.Name);
    rows.append({name, PortTypeName(type), address, users.join(u", ")});
  }
  SetRows(rows);
}

void TPortList::Edit(const QString& port) {
  TPortDialog dialog(port, this);
  if (dialog.exec() != QDialog::Accepted) return;
  Refresh();
  Select(dialog.PortName());
}

void TPortList::Delete() {
  const std::u16string port = Selected().toStdU16String();
  if (!ConfirmDeletion(N_("Delete the port \"%1\"?"))) return;
  const bool isDeleted = platform::DeleteUnusedPort(port);
  if (!isDeleted && platform::GetLastError() == platform::ERROR_BUSY)
    ShowError(this, Tr("A printer still uses this port. Delete that printer first."));
  else
    Report(this, isDeleted, N_("The port cannot be deleted."));
  Refresh();
}

}  // namespace orv::printers
