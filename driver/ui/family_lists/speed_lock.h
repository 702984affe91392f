// Some families have a setting that keeps the darkness and speed set on the printer itself.
#pragma once

#include "driver/ui/frame/page_data.h"

namespace thermui {

bool IsSpeedLockedBySwitch6(const PageData& data);

// Disables the darkness and speed controls of the Options page while the printer's own values
// apply.
void LockSpeedControls(const PageData& data);

}  // namespace thermui
