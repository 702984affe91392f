// Fixture for tests of the device dialogs: opens the catalogues and a plug-in that serves the usual
// kinds of port.
#pragma once

#include "common/testing/dialog_driver.h"
#include "host/settings/host_settings.h"
#include "model/devices/ports/port_registry.h"
#include "model/devices/testing/devices_fixture.h"

namespace orv {

class DeviceDialogsFixture : public DevicesFixture {
 protected:
  DeviceDialogsFixture() {
    using enum TzelDevicePortType;
    TzelRegisterPortTypes::RegisterPortType({zeldptTCP, zeldptUSB, zeldptSerial});
  }

  THostSettings FSettings;
};

}  // namespace orv
