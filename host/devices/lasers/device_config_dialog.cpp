#include "host/devices/lasers/device_config_dialog.h"

#include <QDialogButtonBox>
#include <QTabWidget>

#include "drawing/controls/inspector/inspector.h"
#include "host/controls/layouts.h"
#include "host/devices/lasers/dpl_panel.h"
#include "host/devices/lasers/fl_panel.h"
#include "host/devices/peripherals/device_options_dialog.h"
#include "host/devices/ports/port_page.h"
#include "host/settings/host_settings.h"
#include "model/base/errors.h"
#include "model/devices/device/custom_device.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/forms/showing_errors.h"

namespace orv {
namespace {

constexpr char kOptionsClass[] = "TzelDeviceOptions";

TPortPanel* NewPortPanel(TzelCustomDevicePort& port) {
  if (auto* const fibre = dynamic_cast<TzelFLTCPPort*>(&port)) return new TFibreLaserPanel(*fibre);
  if (auto* const diode = dynamic_cast<TzelDPLPort*>(&port)) return new TDiodeLaserPanel(*diode);
  throw EzelException(Tr("This kind of port is not supported"));
}

class TfrmDeviceConfig : public TzelOKCancelForm {
 public:
  TfrmDeviceConfig(QWidget* owner, THostSettings& settings, TzelCustomDevice& device,
                   bool printSetup);

  void done(int result) override;

 private:
  void ShowOptions();

  TzelCustomDevice& FDevice;
  TzelInspector* FInspector = new TzelInspector;
  TPortPage* FPort = nullptr;
};

TfrmDeviceConfig::TfrmDeviceConfig(QWidget* owner, THostSettings& settings,
                                   TzelCustomDevice& device, bool printSetup)
    : TzelOKCancelForm("frmDeviceConfig", N_("Configuration of a device"), owner), FDevice(device) {
  GetjvFormStorage().AppStorage = &settings.Ini();
  Buttons().setStandardButtons(QDialogButtonBox::Close);
  resize(520, 560);
  auto* const pages = new QTabWidget;
  Content().addWidget(pages);

  AddPage(*pages, N_("Standard params")).addWidget(FInspector);
  FInspector->RegisterClassForButtonEditor(QString::fromLatin1(kOptionsClass));
  FInspector->OnTranslate = Translated;
  FInspector->OnCreateEditor = [this](TzelVTCustomEditorLink*, const TPublishedProperty& property) {
    if (IsOfType(property, kOptionsClass))
      QMetaObject::invokeMethod(
          this, [this] { ShowOptions(); }, Qt::QueuedConnection);
  };
  FInspector->SetInspComp(&device);

  if (printSetup) return;
  FPort = new TPortPage(device, N_("Kind of port"), NewPortPanel);
  FPort->layout()->setContentsMargins({});
  AddGroup(AddPage(*pages, N_("Port params")), N_("Port configuration")).addWidget(FPort);
}

void TfrmDeviceConfig::ShowOptions() {
  FInspector->CancelEditNode();
  RunShowingErrors(this,
                   [this] { ShowDeviceOptions(this, GetjvFormStorage().AppStorage, FDevice); });
}

void TfrmDeviceConfig::done(int result) {
  FInspector->SetInspComp(nullptr);
  if (FPort) FPort->Store();
  TzelOKCancelForm::done(result);
}

}  // namespace

void ShowDeviceConfig(QWidget* owner, THostSettings& settings, TzelCustomDevice& device,
                      bool printSetup) {
  TfrmDeviceConfig(owner, settings, device, printSetup).ShowModal();
}

}  // namespace orv
