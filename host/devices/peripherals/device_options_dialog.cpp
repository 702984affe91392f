#include "host/devices/peripherals/device_options_dialog.h"

#include <QVBoxLayout>

#include "common/text/translate.h"
#include "host/devices/peripherals/peripheral_page.h"
#include "model/devices/device/custom_device.h"
#include "packages/framework/forms/ok_cancel_form.h"

namespace orv {

TModalResult ShowDeviceOptions(QWidget* owner, TzelIniFile* storage, TzelCustomDevice& device) {
  // The whole device is copied, because a laser's label sensors depend on its other options.
  const std::unique_ptr<TzelCustomDevice> copy = device.GetDeviceClass().Create();
  copy->Assign(device, /*statusCopy=*/false, /*copyID=*/false);

  TzelOKCancelForm dialog("frmDeviceOptions", N_("Device options"), owner);
  dialog.GetjvFormStorage().AppStorage = storage;
  dialog.setWindowTitle(Tr("Device settings") + QStringLiteral(" - ") + device.DeviceName());
  auto* const page = new TPeripheralPage(copy->Options());
  page->layout()->setContentsMargins({});
  dialog.Content().addWidget(page);
  const TModalResult result = dialog.ShowModal();
  if (result != TModalResult::mrOk) return result;

  page->Store();
  device.Options().Assign(copy->Options());
  device.SetLabelSensor(copy->GetLabelSensor());
  return result;
}

}  // namespace orv
