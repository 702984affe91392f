// The configuration commands. "PortData" prepares a port's settings; "AddPort" or "ModifyPort"
// stores them and puts them into use.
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

// Answers the command's result code; ERROR_INVALID_PARAMETER for an unknown command.
uint32_t RunPortCommand(XcvEntry& entry, std::u16string_view command, CommandArguments arguments);

}  // namespace portmon
