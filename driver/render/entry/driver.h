// The printer driver as the graphics engine loads it.
#pragma once

#include <cstdint>

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// Fills in the table of the driver's entry points.
bool DrvEnableDriver(uint32_t engineVersion, uint32_t size, platform::DRVENABLEDATA* data);
void DrvDisableDriver();

// Mode 1 requests whether the driver runs within the calling program. It always does.
bool DrvQueryDriverInfo(uint32_t mode, void* buffer, uint32_t size, uint32_t* needed);

}  // namespace thermdrv
