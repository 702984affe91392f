#include "host/devices/list/devices_list_dialog.h"

#include <QAction>
#include <QPushButton>
#include <QTabWidget>
#include <QTreeWidget>

#include "common/text/translate.h"
#include "host/controls/layouts.h"
#include "host/devices/configure_device.h"
#include "host/devices/list/model_picker.h"
#include "host/devices/tree/installed_devices.h"
#include "host/settings/host_settings.h"
#include "model/devices/printer/direct_printer.h"
#include "packages/framework/controls/command.h"
#include "packages/framework/forms/ok_cancel_form.h"
#include "packages/framework/messages/listeners.h"

namespace orv {
namespace {

using TMode = TframeInstalledDevices::TMode;

// Returns an unused name for a device. Printing finds a device by its name, so further devices of a
// model get a number.
QString UnusedName(const TzelDevices& devices, const QString& modelName) {
  QString name = modelName;
  for (int number = 2; FindLivingDevice(devices, name); ++number)
    name = QStringLiteral("%1 (%2)").arg(modelName).arg(number);
  return name;
}

class TfrmDevicesList : public TzelOKCancelForm {
 public:
  TfrmDevicesList(QWidget* owner, THostSettings& settings, const TDevicesListRequest& request);

  void Apply() const;

 private:
  void AddSystemPage();
  TframeInstalledDevices* AddFrame(QBoxLayout& column, TMode mode, const TzelDevices& devices);
  void Configure(TframeInstalledDevices& frame);
  void Install(const TModelPicker::TModel& model);
  void ApplySystemDevices() const;

  THostSettings& FSettings;
  const TDevicesListRequest& FRequest;
  QTabWidget* FPages = new QTabWidget;
  // The frames are null when the dialog does not have their page.
  TframeInstalledDevices* FSystemFrame = nullptr;
  TframeInstalledDevices* FDocumentFrame = nullptr;
};

TfrmDevicesList::TfrmDevicesList(QWidget* owner, THostSettings& settings,
                                 const TDevicesListRequest& request)
    : TzelOKCancelForm("frmDevicesList", N_("Devices list"), owner),
      FSettings(settings),
      FRequest(request) {
  GetjvFormStorage().AppStorage = &settings.Ini();
  resize(820, 560);
  Content().addWidget(FPages);
  const TzelDevices* const document = request.DocumentDevices;
  const bool startsOnDocument = document && request.Page == TDevicesPage::DocumentDevices;
  if (settings.ExpertMode || !startsOnDocument) AddSystemPage();
  if (document && (!settings.ExpertMode || document->Count() > 0)) {
    QVBoxLayout& page = AddPage(*FPages, N_("Document devices"));
    FDocumentFrame = AddFrame(page, TMode::Document, *document);
    if (!FSystemFrame)
      page.addWidget(
          NewLabel(N_("To install a device or to change its port, choose \"Devices\" on "
                      "the welcome page.")));
  }
  if (startsOnDocument) FPages->setCurrentIndex(FPages->count() - 1);
}

void TfrmDevicesList::AddSystemPage() {
  auto& row = AddLayout<QHBoxLayout>(AddPage(*FPages, N_("System devices")));
  row.setSpacing(16);
  auto& column = AddLayout<QVBoxLayout>(row, 1);
  column.setSpacing(6);
  FSystemFrame = AddFrame(column, TMode::System, FRequest.SystemDevices);

  QAction* const install =
      MakeAction(*this, {"actInstallDevice", N_("Install selected device"), "", "list-add"});
  install->setEnabled(false);
  auto* const picker = new TModelPicker(FRequest.SystemDevices.DevicesDBConnection(),
                                        FSettings.AppUserSettings, *install);
  row.addWidget(picker, 1);
  connect(picker, &TModelPicker::SelectionChanged, install,
          [=] { install->setEnabled(picker->SelectedModel().has_value()); });
  connect(install, &QAction::triggered, this,
          [this, picker] { Install(*picker->SelectedModel()); });
}

TframeInstalledDevices* TfrmDevicesList::AddFrame(QBoxLayout& column, TMode mode,
                                                  const TzelDevices& devices) {
  const bool isSystem = mode == TMode::System;
  auto* const frame = new TframeInstalledDevices(
      mode, isSystem ? N_("Installed devices") : N_("Devices used in document"),
      FSettings.AppUserSettings);
  frame->SetDevices(devices, TzelDeviceAssignOp::zeldaCopyWithReset);
  column.addWidget(frame);

  const TCommand commands[] = {
      {isSystem ? "actConfigure" : "actConfigureDocDevice", N_("Configure device"),
       N_("Configure the currently selected device"), "configure", "",
       [this, frame] { Configure(*frame); }},
      {isSystem ? "actRename" : "actRenameDocDevice", N_("Rename device"), "", "edit-rename", "F2",
       [frame] { frame->RenameSelectedDevice(); }},
      {isSystem ? "actUninstallDevice" : "actUninstallDocDevice", N_("Remove device"), "",
       "list-remove", isSystem ? "" : "Ctrl+Del", [frame] { frame->RemoveSelectedDevice(); }}};
  auto& buttons = AddLayout<QHBoxLayout>(column);
  QList<QAction*> actions;
  for (const TCommand& command : commands) {
    QAction* const action = actions.emplace_back(MakeAction(*frame, command));
    action->setEnabled(false);
    connect(frame, &TframeInstalledDevices::SelectionChanged, action,
            [=] { action->setEnabled(frame->SelectedDevice()); });
    buttons.addWidget(NewButton(*action));
  }
  buttons.addStretch();

  auto* const separator = new QAction(frame);
  separator->setSeparator(true);
  frame->Tree().addActions({actions[0], actions[1], separator, actions[2]});
  frame->SetConfigureAction(*actions[0], !isSystem);
  connect(frame, &TframeInstalledDevices::DeviceDoubleClicked, actions[0], &QAction::trigger);
  return frame;
}

void TfrmDevicesList::Configure(TframeInstalledDevices& frame) {
  TzelCustomDevice* const device = frame.SelectedDevice();
  if (!device) return;
  // A laser's port can only be set in the document that contains the laser.
  const bool isPrinter = device->DeviceType() == TzelDeviceType::zeldtDirectPrinter;
  ConfigureDevice(this, FSettings, *device, isPrinter && &frame == FDocumentFrame);
}

void TfrmDevicesList::Install(const TModelPicker::TModel& model) {
  constexpr int kUsualSpeed = 100;
  TzelDevices& devices = FSystemFrame->Devices();
  const QString name = UnusedName(devices, model.Name);
  TzelCustomDevice* const device = devices.New(model.DeviceType, model.ModelID);
  device->SetDeviceName(name);
  if (auto* const printer = dynamic_cast<TzelDirectPrinterDevice*>(device))
    printer->SetPrintSpeed(kUsualSpeed);
  FSystemFrame->SetDeviceNode(device);
  FSystemFrame->setFocus();  // so that Enter does not install another device
  QMetaObject::invokeMethod(
      this, [this] { Configure(*FSystemFrame); }, Qt::QueuedConnection);
}

void TfrmDevicesList::Apply() const {
  // The document's devices come first, because applying the system's devices may add some that this
  // copy lacks.
  if (FDocumentFrame && FDocumentFrame->DevicesChanged())
    FRequest.DocumentDevices->Assign(FDocumentFrame->Devices(), TzelDeviceAssignOp::zeldaUpdate);
  if (FSystemFrame && FSystemFrame->DevicesChanged()) ApplySystemDevices();
}

void TfrmDevicesList::ApplySystemDevices() const {
  const TzelDevices& edited = FSystemFrame->Devices();
  TzelDevices& devices = FRequest.SystemDevices;
  devices.Assign(edited, TzelDeviceAssignOp::zeldaUpdate);
  for (const uint32_t id : FSystemFrame->ChangedDevicesList()) {
    // The device is found by its name, because the list gives new devices other identifiers.
    const TzelCustomDevice& copy = *edited.FindDeviceByID(id);
    if (copy.IsBeingDeleted()) continue;
    TzelCustomDevice* const device = FindLivingDevice(devices, copy.DeviceName());
    if (device && FRequest.AddDocumentDevice) FRequest.AddDocumentDevice(*device);
  }
  TzelMessagesListeners::OfHost().PostMessageToListeners(
      {WM_PRINTERSETTINGSCHANGED, devices.Count2()});
}

}  // namespace

TModalResult ShowDevicesList(QWidget* owner, THostSettings& settings,
                             const TDevicesListRequest& request) {
  TfrmDevicesList dialog(owner, settings, request);
  const TModalResult result = dialog.ShowModal();
  if (result == TModalResult::mrOk) dialog.Apply();
  return result;
}

}  // namespace orv
