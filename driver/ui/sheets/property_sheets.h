// The entry points that show the document sheet and the printer's sheet, or merge DEVMODEs without
// showing a window.
#pragma once

#include "platform/driver_ui.h"

namespace thermui {

platform::driver_ui::DrvDevicePropertySheets DrvDevicePropertySheets;
platform::driver_ui::DrvDocumentPropertySheets DrvDocumentPropertySheets;

}  // namespace thermui
