// The dialog in which devices are installed, removed, renamed and configured: those of the
// workstation, and those of the open document.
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
  // Outside expert mode a dialog that opens on the document's page has no other.
  TDevicesPage Page = TDevicesPage::SystemDevices;
  // Gets each system device that was installed or changed, after OK.
  std::function<void(TzelCustomDevice&)> AddDocumentDevice;
};

// Only OK changes the lists. The host's listeners are then told of new system devices; saving them
// is left to the caller. Throws when the catalogue cannot be read.
TModalResult ShowDevicesList(QWidget* owner, THostSettings& settings,
                             const TDevicesListRequest& request);

}  // namespace orv
