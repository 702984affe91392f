// Prepares a printer when it is installed, and when its driver is upgraded.
#pragma once

#include "platform/driver_ui.h"

namespace thermui {

platform::driver_ui::DrvPrinterEvent DrvPrinterEvent;
platform::driver_ui::DrvUpgradePrinter DrvUpgradePrinter;

}  // namespace thermui
