#include "host/devices/configure_device.h"

#include "common/text/translate.h"
#include "host/devices/lasers/device_config_dialog.h"
#include "host/devices/setup/printer_setup_dialog.h"
#include "host/devices/setup/stored_state.h"
#include "model/devices/printer/direct_printer.h"
#include "model/devices/system_printer/gdi_printer.h"
#include "packages/framework/forms/showing_errors.h"
#include "packages/framework/forms/task_dialog.h"

namespace orv {
namespace {

void ConfigureInstalledPrinter(QWidget* owner, TzelGDIPrinterDevice& printer) {
  if (printer.GetHandle()) return printer.ShowSetupDialog(owner);
  ShowTaskDialog(owner, {.Title = Tr("Configuration error"),
                         .Content = QString::asprintf(
                             gettext("No windows device named \"%s\" seems to be installed"),
                             qUtf8Printable(printer.DeviceName())),
                         .Icon = QMessageBox::Warning});
}

}  // namespace

void ConfigureDevice(QWidget* owner, THostSettings& settings, TzelCustomDevice& device,
                     bool printSetup) {
  RunShowingErrors(owner, [&] {
    const QByteArray before = StoredState(device);
    if (auto* const printer = dynamic_cast<TzelDirectPrinterDevice*>(&device))
      ShowNativePrinterSetup(owner, settings, *printer, printSetup);
    else if (auto* const installed = dynamic_cast<TzelGDIPrinterDevice*>(&device))
      ConfigureInstalledPrinter(owner, *installed);
    else
      ShowDeviceConfig(owner, settings, device, printSetup);
    if (StoredState(device) != before) device.DoChanged();
  });
}

}  // namespace orv
