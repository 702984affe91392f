// The second settings window of some families, which reads the printer's settings and sends them.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

// The model's ConstPar8 selects the window's variant; nothing is shown when it is 0.
void ShowPrinterSetup(Window& owner, PageData& data);

}  // namespace thermui
