// The dialog for installing, removing, renaming and configuring devices. It shows those of the
// workstation and those of the open document.
#pragma once

#include <functional>

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelCustomDevice;
class TzelDevices;

enum class TDevicesPage { SystemDevices, DocumentDevices };

struct TDevicesListRequest {
  TzelDevices& SystemDevices;
  TzelDevices* DocumentDevices = nullptr;
  // The page that is shown first. Outside expert mode, a dialog that starts with the document's
  // devices has no other page.
  TDevicesPage Page = TDevicesPage::SystemDevices;
  // Called after OK for each system device that was installed or changed.
  std::function<void(TzelCustomDevice&)> AddDocumentDevice;
};

// Shows the dialog. Only OK changes the lists, and notifies the host's listeners of new system
// devices. The caller must save the lists. Throws an exception if the catalogue cannot be read.
TModalResult ShowDevicesList(QWidget* owner, THostSettings& settings,
                             const TDevicesListRequest& request);

}  // namespace orv
