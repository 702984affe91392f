#include "model/devices/ports/laser_ports.h"

namespace orv {

const TzelDevicePortClass TzelFLTCPPort::kClass =
    TzelDevicePortClass::Of<TzelFLTCPPort>("TzelFLTCPPort");
const TzelDevicePortClass TzelDPLPort::kClass = TzelDevicePortClass::Of<TzelDPLPort>("TzelDPLPort");

void TzelFLTCPPort::Assign(const TzelCustomDevicePort& source) {
  if (const auto* const same = dynamic_cast<const TzelFLTCPPort*>(&source))
    FSettings = same->FSettings;
  else
    TzelCustomDevicePort::Assign(source);
}

void TzelDPLPort::Assign(const TzelCustomDevicePort& source) {
  if (const auto* const same = dynamic_cast<const TzelDPLPort*>(&source))
    FSettings = same->FSettings;
  else
    TzelCustomDevicePort::Assign(source);
}

void TzelDPLPort::SetUSBPort(bool value) {
  Change([&] {
    FSettings.USBPort = value;
    if (value) FSettings.SerialPort = FSettings.ParallelPort = 0;
  });
}

void TzelDPLPort::SetPortNumber(int& field, int value) {
  Change([&] {
    field = value;
    if (value > 0) SetUSBPort(false);
  });
}

}  // namespace orv
