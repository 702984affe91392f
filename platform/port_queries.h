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

// The port's stored settings. Nothing for a port of another monitor.
ORVPLATFORM_EXPORT std::optional<PortConfigRecord> ReadPortSettings(const std::u16string& name);

// The device of a serial, parallel or USB port, named as Device::Open takes it.
ORVPLATFORM_EXPORT std::u16string DeviceOfPort(const PortConfigRecord& port);

// Connects to the printer, or opens its device, and closes it again. The port need not be set up.
// Blocks for a long time when the host does not answer.
ORVPLATFORM_EXPORT bool TestPort(PortConfigRecord port);

}  // namespace platform
