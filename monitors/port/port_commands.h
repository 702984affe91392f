// The configuration commands for ports. "PortData" prepares the settings of a port, and "AddPort"
// or "ModifyPort" stores and applies them.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "monitors/port/port_list.h"

namespace portmon {

// An open configuration handle.
struct XcvEntry {
  MonitorContext& Context;
  std::u16string ObjectName;
  uint32_t GrantedAccess;
};

struct CommandArguments {
  std::span<const uint8_t> Input;
  std::span<uint8_t> Output;
  uint32_t* Needed;  // may be null
};

// Returns the result code of the command, which is ERROR_INVALID_PARAMETER for an unknown command.
uint32_t RunPortCommand(XcvEntry& entry, std::u16string_view command, CommandArguments arguments);

}  // namespace portmon
