#include "model/devices/device/device_status.h"

#include "model/devices/device/custom_device.h"

namespace orv {

bool TzelDeviceStatus::GetCommunicationError() const {
  return FDevice && FDevice->Bidir() && FCommunicationErrorCount > 1;
}

void TzelDeviceStatus::SetCommunicationError(bool value) {
  if (value)
    ++FCommunicationErrorCount;
  else
    FCommunicationErrorCount = 0;
}

}  // namespace orv
