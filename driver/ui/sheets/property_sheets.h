// The document sheet and the printer's sheet, and the silent merge that shares their context.
#pragma once

#include "platform/driver_ui.h"

namespace thermui {

platform::driver_ui::DrvDevicePropertySheets DrvDevicePropertySheets;
platform::driver_ui::DrvDocumentPropertySheets DrvDocumentPropertySheets;

}  // namespace thermui
