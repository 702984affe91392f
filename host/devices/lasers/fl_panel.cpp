#include "host/devices/lasers/fl_panel.h"

#include <QLabel>
#include <QPushButton>
#include <QTreeWidget>

#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "host/controls/network_adapters.h"
#include "model/devices/ports/laser_ports.h"
#include "packages/framework/forms/task_dialog.h"
#include "packages/framework/interfaces/host_interface.h"
#include "packages/framework/interfaces/services.h"

namespace orv {
namespace {

QString SelectedText(const QTreeWidget& list, int column) {
  const QTreeWidgetItem* const row = list.selectedItems().value(0);
  return row ? row->text(column) : QString();
}

void LogFailure(const QObject& sender, const QString& text) {
  const auto* const services = Service<IZelMessagesServices>();
  if (auto* const host =
          services ? qobject_cast<IZelHostAppInterface*>(services->MainHandle()) : nullptr)
    host->LogStr(&sender, text, 0, TzelKindOfLogMessage::Error,
                 {TzelLogMethod::Console, TzelLogMethod::Service, TzelLogMethod::File});
}

}  // namespace

TFibreLaserPanel::TFibreLaserPanel(TzelFLTCPPort& port, TLecMaker connectToLec)
    : FPort(port),
      FConnect(std::move(connectToLec)),
      FAdapters(NewList({N_("MAC address"), N_("IP address")})),
      FNodes(NewList({N_("Node"), N_("Description")})),
      FAdapterStatus(NewPlainLabel()),
      FNodeStatus(NewPlainLabel()),
      FSearch(NewButton(N_("Search for a laser"), "edit-find")) {
  const TzelIdentification computer;
  for (const TNetworkAdapter& adapter : NetworkAdapters(computer))
    new QTreeWidgetItem(FAdapters, {adapter.MacAddress, adapter.IPAddress});
  QLabel* const heading = NewHeading(N_("Network Adapters"));
  heading->setText(QString::asprintf(gettext("List of network adapters for %s"),
                                     qUtf8Printable(computer.LocalComputerName())));

  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->addWidget(heading);
  column->addWidget(FAdapters);
  auto& row = AddLayout<QHBoxLayout>(*column);
  row.addWidget(FAdapterStatus, 1);
  row.addWidget(FSearch);
  column->addWidget(NewHeading(N_("Laser nodes")));
  column->addWidget(FNodes);
  column->addWidget(FNodeStatus);

  for (const QTreeWidget* const list : {FAdapters, FNodes})
    connect(list, &QTreeWidget::itemSelectionChanged, this, &TFibreLaserPanel::ShowChoices);
  connect(FSearch, &QPushButton::clicked, this, &TFibreLaserPanel::Search);
  ShowChoices();
}

void TFibreLaserPanel::ShowChoices() {
  const QString address = SelectedText(*FAdapters, 1);
  const QString node =
      FNodes->selectedItems().isEmpty() ? FPort.NodeName() : SelectedText(*FNodes, 1);
  FSearch->setEnabled(!address.isEmpty());
  FAdapterStatus->setText(
      QString::asprintf(gettext("Current selected address: %s"),
                        qUtf8Printable(address.isEmpty() ? FPort.NetworkAdapter() : address)));
  FNodeStatus->setText(
      QString::asprintf(gettext("Current selected node: %s"), qUtf8Printable(node)));
}

void TFibreLaserPanel::Search() {
  FSearchedAddress = SelectedText(*FAdapters, 1);
  FNodes->clear();
  const TNodeSearchResult result = SearchLecNodes(
      window(), {FConnect, FSearchedAddress, std::chrono::seconds(FPort.NodeDiscoverTimeOut())});
  for (const TLaserNode& node : result.Nodes)
    new QTreeWidgetItem(FNodes, {node.IPAddress, node.Name});
  if (!result.Nodes.empty()) return;

  QString message = Tr("No laser node found");
  if (!result.Error.isEmpty()) {
    LogFailure(*this, result.Error);
    message += QStringLiteral(":\r\n\r\n") + result.Error;
  }
  ShowTaskDialog(window(),
                 {.Title = ErrorCaption(), .Content = message, .Icon = QMessageBox::Warning});
}

void TFibreLaserPanel::Store() {
  const QString name = SelectedText(*FNodes, 1);
  if (name.isEmpty()) return;
  FPort.SetNetworkAdapter(FSearchedAddress);
  FPort.SetNodeName(name);
  FPort.SetLecIPAddress(SelectedText(*FNodes, 0));
}

}  // namespace orv
