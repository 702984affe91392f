// Functions for programs that configure the ports of the port monitor. If they fail, the last error
// of the thread is set to a result code.
#pragma once

#include <optional>
#include <string>

#include "orvplatform_export.h"
#include "platform/port_config_record.h"

namespace platform {

constexpr bool IsNetworkPort(PortType type) {
  return type == PortType::Tcp || type == PortType::TcpDelayed || type == PortType::TcpTwoSockets;
}

// The port's stored settings. Returns nullopt for a port of another monitor.
ORVPLATFORM_EXPORT std::optional<PortConfigRecord> ReadPortSettings(const std::u16string& name);

// Returns the device of a serial, parallel or USB port as a name for Device::Open.
ORVPLATFORM_EXPORT std::u16string DeviceOfPort(const PortConfigRecord& port);

// Connects to the printer or opens its device, and closes it again. The port need not exist yet.
// This function blocks for a long time if the host does not answer.
ORVPLATFORM_EXPORT bool TestPort(PortConfigRecord port);

}  // namespace platform
