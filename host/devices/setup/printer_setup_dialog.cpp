#include "host/devices/setup/printer_setup_dialog.h"

#include "host/controls/layouts.h"
#include "host/devices/peripherals/peripheral_page.h"
#include "host/devices/ports/line_panels.h"
#include "host/devices/ports/port_page.h"
#include "host/devices/ports/tcp_panel.h"
#include "host/devices/ports/usb_panel.h"
#include "host/devices/setup/settings_pages.h"
#include "host/devices/setup/stored_state.h"
#include "host/settings/host_settings.h"
#include "model/devices/ports/file_ports.h"
#include "packages/framework/forms/ok_cancel_form.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using T = TzelDirectPrinterDevice;

TPortPanel* NewPortPanel(const T& printer, TzelCustomDevicePort& port) {
  if (auto* const tcp = dynamic_cast<TzelTCPDevicePort*>(&port))
    return new TTcpPanel(*tcp, printer.GetCPUType() > TzelDeviceElectronic::zeleBoard7);
  if (auto* const usb = dynamic_cast<TzelUSBDevicePort*>(&port)) return new TUsbPanel(*usb);
  if (auto* const serial = dynamic_cast<TzelSerialDevicePort*>(&port))
    return NewSerialPanel(*serial);
  if (auto* const parallel = dynamic_cast<TzelParallelDevicePort*>(&port))
    return NewParallelPanel(*parallel);
  return nullptr;
}

class TfrmNativePrinterSetup : public TzelOKCancelForm {
 public:
  // `printer` is a copy. It is changed whatever the user answers.
  TfrmNativePrinterSetup(QWidget* owner, THostSettings& settings, T& printer,
                         bool isDocumentPrinter);

 private:
  void AddPortPage(bool isExpert);
  bool OnOKButtonClick() override;

  T& FPrinter;
  QTabWidget* FPages = new QTabWidget;
  TSettingsPages* FSettings;
  TPortPage* FPort = nullptr;
  TBinder<T> FPortSwitches;
  TPeripheralPage* FPeripheral;
};

TfrmNativePrinterSetup::TfrmNativePrinterSetup(QWidget* owner, THostSettings& settings, T& printer,
                                               bool isDocumentPrinter)
    : TzelOKCancelForm("frmNativePrinterSetup", N_("Printer setup"), owner), FPrinter(printer) {
  GetjvFormStorage().AppStorage = &settings.Ini();
  setWindowTitle(Tr("Device settings") + u" -   "_s + printer.DeviceName() + u"   - "_s +
                 printer.GetDeviceModel());
  Content().addWidget(FPages);
  FSettings = new TSettingsPages(printer, isDocumentPrinter);
  AddPage(*FPages, N_("Setup")).addWidget(FSettings);
  if (!isDocumentPrinter) AddPortPage(settings.ExpertMode);
  FPeripheral = new TPeripheralPage(printer.Options());
  AddPage(*FPages, FPeripheral, N_("Options"));
}

void TfrmNativePrinterSetup::AddPortPage(bool isExpert) {
  const bool hasPort = FPrinter.Port();
  FPort = new TPortPage(FPrinter, N_("Type"), [this](TzelCustomDevicePort& port) {
    return NewPortPanel(FPrinter, port);
  });
  AddPage(*FPages, FPort, N_("Port"));
  if (!hasPort) {
    FPages->setCurrentWidget(FPort);
    if (QWidget* const panel = FPort->Panel(); panel && panel->focusProxy()) panel->setFocus();
  }

  TFormField *bidirectional, *firmware;
  FPortSwitches.Add(AddFormGroup(FPort->Footer()),
                    {{N_("Bidirectional"),
                      controls::Check(),
                      {&T::Bidir, &T::SetBidir},
                      {.Field = &bidirectional}},
                     {N_("Save printer firmware settings"),
                      controls::Check(),
                      {&T::SaveDeviceSettings, &T::SetSaveDeviceSettings},
                      {.Field = &firmware}}});
  FPortSwitches.Load(FPrinter);
  FPort->OnPortChanged = [=, this] {
    const TPortPanel* const panel = FPort->Panel();
    bidirectional->SetVisible(panel && panel->HasParameters());
    firmware->SetVisible(isExpert && dynamic_cast<const TTcpPanel*>(panel));
  };
  FPort->OnPortChanged();
}

bool TfrmNativePrinterSetup::OnOKButtonClick() {
  try {
    if (FPort) FPort->Store();
  } catch (...) {
    FPages->setCurrentWidget(FPort);
    throw;
  }
  FPortSwitches.Store(FPrinter);
  FSettings->Store();
  FPeripheral->Store();
  return true;
}

}  // namespace

TModalResult ShowNativePrinterSetup(QWidget* owner, THostSettings& settings,
                                    TzelDirectPrinterDevice& printer, bool printSetup) {
  TzelDirectPrinterDevice copy;
  copy.Assign(printer, /*statusCopy=*/true, /*copyID=*/true);
  const QByteArray before = StoredState(copy);
  const TModalResult result = TfrmNativePrinterSetup(owner, settings, copy, printSetup).ShowModal();
  if (result == TModalResult::mrOk && StoredState(copy) != before)
    printer.Assign(copy, /*statusCopy=*/false, /*copyID=*/false);
  return result;
}

}  // namespace orv
