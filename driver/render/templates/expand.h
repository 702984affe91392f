// Turns a command template into the printer's bytes. A template that fails gives nothing, and is
// logged with its slot and its error code.
#pragma once

#include <string>
#include <string_view>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// For the user's own commands, which belong to no slot.
inline constexpr int kNoSlot = -1;

// The output stays below these.
inline constexpr size_t kSlotOutputLimit = 8096;
inline constexpr size_t kCustomCommandLimit = 300;

// Replaces `out`. In a label program's job the program's texts for the slot stand around it.
bool ExpandTemplate(DriverPdev& pdev, int slot, std::string_view text, std::string& out,
                    size_t limit = kSlotOutputLimit);

// The same with the model's own template for the slot.
bool ExpandSlot(DriverPdev& pdev, int slot, std::string& out);

}  // namespace thermdrv
