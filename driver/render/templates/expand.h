// Expands a command template to the bytes for the printer. When a template fails, the output is
// empty, and its slot and error code are logged.
#pragma once

#include <string>
#include <string_view>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// The slot number for custom commands of the user, which have no slot.
inline constexpr int kNoSlot = -1;

// A template fails when its output reaches this number of bytes.
inline constexpr size_t kSlotOutputLimit = 8096;
inline constexpr size_t kCustomCommandLimit = 300;

// Replaces `out` by the expanded template, and returns false when the template fails. In a label
// program's job, adds the texts that the program wants before and after the slot's command.
bool ExpandTemplate(DriverPdev& pdev, int slot, std::string_view text, std::string& out,
                    size_t limit = kSlotOutputLimit);

// Expands the model's template in the slot; see ExpandTemplate.
bool ExpandSlot(DriverPdev& pdev, int slot, std::string& out);

}  // namespace thermdrv
