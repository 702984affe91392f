// What the families' pages do to their own controls beyond the binding tables.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

// After the bound controls and the cutter group have been filled.
void InitFamilyControls(const SetupWindow& page);
void OnFamilyControl(const SetupWindow& page, int control);
void StoreFamilyControls(const SetupWindow& page);

// While the model's size list is in use, the page's own choice of size is off.
void FollowSizeList(const SetupWindow& page);

}  // namespace thermui
