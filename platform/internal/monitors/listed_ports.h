// The ports that monitors list, as the spooler passes them on.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "platform/internal/monitors/monitor.h"

namespace platform {

struct ListedPort {
  std::u16string Name;
  std::u16string Monitor;
  std::u16string Description;
};

// Returns the ports of a monitor. The result is empty if that fails.
std::vector<ListedPort> PortsOf(const Monitor& monitor);

// Fills a caller's buffer with PORT_INFO_1 or PORT_INFO_2 structures, depending on `level`.
bool AnswerPorts(std::span<const ListedPort> ports, uint32_t level, void* buffer, uint32_t size,
                 uint32_t* needed, uint32_t* returned);

}  // namespace platform
