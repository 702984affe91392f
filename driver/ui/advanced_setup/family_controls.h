// Handles the controls of single printer families on Advanced Setup that the binding tables cannot
// describe.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

// Fills the family's controls. Call it after the bound controls and the cutter group are filled.
void InitFamilyControls(const SetupWindow& page);
void OnFamilyControl(const SetupWindow& page, int control);
void StoreFamilyControls(const SetupWindow& page);

// Disables the page's own size controls while the model's list of sizes is in use.
void FollowSizeList(const SetupWindow& page);

}  // namespace thermui
