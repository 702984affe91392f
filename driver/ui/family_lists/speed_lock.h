// Some families can be told to keep the darkness and speed that are set at the printer.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

bool IsSpeedLockedBySwitch6(const PageData& data);

// Enables or disables the darkness and speed of the Options page.
void LockSpeedControls(const PageData& data);

}  // namespace thermui
