// What the spooler asks about DEVMODEs without any window.
#pragma once

#include "platform/driver_ui.h"

namespace thermui {

platform::driver_ui::DrvConvertDevMode DrvConvertDevMode;

// Whether a job with this DEVMODE can be printed; if not, the info receives the reason.
platform::driver_ui::DevQueryPrintEx DevQueryPrintEx;

}  // namespace thermui
