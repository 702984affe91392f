// When the printer cuts: never, after the batch, every so many labels, or as a label program says.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

void InitCutterGroup(const SetupWindow& page);
void OnCutterCommand(const SetupWindow& page, int control);
void StoreCutterGroup(const SetupWindow& page);

}  // namespace thermui
