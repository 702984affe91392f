// Answers applications' queries about a printer: its papers, limits and resolution.
#pragma once

#include "platform/driver_ui.h"

namespace thermui {

platform::driver_ui::DrvDeviceCapabilities DrvDeviceCapabilities;

}  // namespace thermui
