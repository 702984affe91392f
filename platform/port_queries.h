// What a program that configures the port monitor's ports asks about them. Failures leave a result
// code in the thread's last error.
#pragma once

#include <optional>
#include <string>

#include "orvplatform_export.h"
#include "platform/port_config_record.h"

namespace platform {

constexpr bool IsNetworkPort(PortType type) {
  return type == PortType::Tcp || type == PortType::TcpDelayed || type == PortType::TcpTwoSockets;
}

// Nothing for a port of another monitor.
ORVPLATFORM_EXPORT std::optional<PortConfigRecord> ReadPortSettings(const std::u16string& name);

// The name of devices.h that a serial, parallel or USB port stands for.
ORVPLATFORM_EXPORT std::u16string DeviceOfPort(const PortConfigRecord& port);

// Connects to the printer, or opens its device, and lets go again. The port need not be set up.
// A host that does not answer makes it wait for long.
ORVPLATFORM_EXPORT bool TestPort(PortConfigRecord port);

}  // namespace platform
