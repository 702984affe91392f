// The entry points that create and destroy a device context and its band.
#pragma once

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// Creates a device context. The private part of `devMode` is ignored when its checksum is wrong.
platform::DHPDEV DrvEnablePDEV(platform::DEVMODEW* devMode, platform::GDIINFO* gdiInfo,
                               platform::DEVINFO* devInfo, const char16_t* deviceName,
                               platform::Handle printer);
void DrvCompletePDEV(platform::DHPDEV handle, platform::HDEV device);
// Moves the open document from the old device context to its successor, which has other settings.
bool DrvResetPDEV(platform::DHPDEV oldHandle, platform::DHPDEV successorHandle);
void DrvDisablePDEV(platform::DHPDEV handle);

platform::SURFOBJ* DrvEnableSurface(platform::DHPDEV handle);
void DrvDisableSurface(platform::DHPDEV handle);

}  // namespace thermdrv
