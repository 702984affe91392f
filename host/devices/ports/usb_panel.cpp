#include "host/devices/ports/usb_panel.h"

#include <QTreeWidget>

#include "host/controls/layouts.h"
#include "model/devices/ports/file_ports.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {

TUsbPanel::TUsbPanel(TzelUSBDevicePort& port)
    : FPort(port), FList(NewList({N_("Printer name"), N_("Port")})) {
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  column->addWidget(FList);
  ListPrinters(port.USBPort());

  const auto refresh = [this] {
    ListPrinters(Selected() ? Selected()->USBPort : FPort.USBPort());
    WarnIfVisible();
  };
  connect(&FUSB, &TComponentUSB::USBArrival, this, refresh, Qt::QueuedConnection);
  connect(&FUSB, &TComponentUSB::USBRemove, this, refresh, Qt::QueuedConnection);
  FUSB.USBRegister();
}

void TUsbPanel::ListPrinters(const QString& portToSelect) {
  TPrinterInfoList printers = TComponentUSB::EnumUSBPrinters();
  FList->clear();
  for (const TUSBPrintersInfo& printer : printers) {
    auto* const row = new QTreeWidgetItem(FList, {printer.PrinterName, printer.USBPort});
    if (printer.USBPort == portToSelect) FList->setCurrentItem(row);
  }
  FPrinters = std::move(printers);
}

const TUSBPrintersInfo* TUsbPanel::Selected() const {
  const int index = FList->indexOfTopLevelItem(FList->selectedItems().value(0));
  return index < 0 ? nullptr : &FPrinters[index];
}

void TUsbPanel::WarnOfMissingPorts() {
  if (!FPrinters.empty()) return;
  ShowTaskDialog(window(), {.Title = Tr("Searching for ORV USB devices"),
                            .Content = Tr("No ORV USB printer connected on this PC"),
                            .Icon = QMessageBox::Warning});
}

void TUsbPanel::Store() {
  const TUSBPrintersInfo* const printer = Selected();
  if (!printer) return;
  FPort.SetDeviceName(printer->PrinterName);
  // Both setters restart the printer's connection, even if the value is the same.
  if (FPort.USBPort() != printer->USBPort) FPort.SetUSBPort(printer->USBPort);
  if (FPort.GetDeviceFileName() != printer->DeviceFileName)
    FPort.SetDeviceFileName(printer->DeviceFileName);
}

}  // namespace orv
