// The second settings window of some families, which reads the printer's settings and sends them.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

// The model's ConstPar8 is the window's variant; with 0 there is none.
void ShowPrinterSetup(Window& owner, PageData& data);

}  // namespace thermui
