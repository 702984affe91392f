// Reads and writes the ports in the spooler's registry: the key "Ports" has a subkey for each port.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "monitors/port/port_settings.h"
#include "platform/monitor.h"

namespace portmon {

struct StoredPort {
  std::u16string Name;
  PortSettings Settings;
};

// Returns nullopt if the registry cannot be read.
std::optional<std::vector<StoredPort>> ReadPorts(const platform::MONITORINIT& init);
// Returns nullopt if the port is not stored.
std::optional<PortSettings> ReadPort(const platform::MONITORINIT& init, const std::u16string& name);

// Creates or changes the key of the port. Returns a result code.
uint32_t SavePortToRegistry(const platform::MONITORINIT& init, const std::u16string& name,
                            const PortSettings& settings);
// Deletes the key of the port. Returns a result code.
uint32_t DeletePortFromRegistry(const platform::MONITORINIT& init, const std::u16string& name);

}  // namespace portmon
