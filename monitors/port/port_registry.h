// The ports as the spooler's registry keeps them: the key "Ports" with a subkey for each.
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

// Nothing when they cannot be read.
std::optional<std::vector<StoredPort>> ReadPorts(const platform::MONITORINIT& init);
std::optional<PortSettings> ReadPort(const platform::MONITORINIT& init, const std::u16string& name);

// Both answer a result code.
uint32_t SavePortToRegistry(const platform::MONITORINIT& init, const std::u16string& name,
                            const PortSettings& settings);
uint32_t DeletePortFromRegistry(const platform::MONITORINIT& init, const std::u16string& name);

}  // namespace portmon
