// Entry points for DEVMODEs that the spooler calls and that show no window.
#pragma once

#include "platform/driver_ui.h"

namespace thermui {

platform::driver_ui::DrvConvertDevMode DrvConvertDevMode;

// Checks whether a job with this DEVMODE can be printed; if not, returns the reason in the info
// structure.
platform::driver_ui::DevQueryPrintEx DevQueryPrintEx;

}  // namespace thermui
