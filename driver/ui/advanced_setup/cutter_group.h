// The controls that set when the printer cuts: never, after the batch, after a number of labels, or
// as a label program decides.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

void InitCutterGroup(const SetupWindow& page);
void OnCutterCommand(const SetupWindow& page, int control);
void StoreCutterGroup(const SetupWindow& page);

}  // namespace thermui
