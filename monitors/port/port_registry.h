// The ports as the spooler's registry keeps them: the key "Ports" with a subkey for each.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "monitors/port/port_settings.h"
#include "platform/monitor.h"

namespace portmon {

struct PortEntry;

std::vector<std::shared_ptr<PortEntry>> LoadPorts(const platform::MONITORINIT& init);

// Both answer a result code.
uint32_t SavePortToRegistry(const platform::MONITORINIT& init, const std::u16string& name,
                            const PortSettings& settings);
uint32_t DeletePortFromRegistry(const platform::MONITORINIT& init, const std::u16string& name);

}  // namespace portmon
