// The entry points that make and end a device context and its band.
#pragma once

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// An own DEVMODE that was changed without its checksum loses its private part.
platform::DHPDEV DrvEnablePDEV(platform::DEVMODEW* devMode, platform::GDIINFO* gdiInfo,
                               platform::DEVINFO* devInfo, const char16_t* deviceName,
                               platform::Handle printer);
void DrvCompletePDEV(platform::DHPDEV handle, platform::HDEV device);
// The successor has other settings, and goes on with the document of the old one.
bool DrvResetPDEV(platform::DHPDEV oldHandle, platform::DHPDEV successorHandle);
void DrvDisablePDEV(platform::DHPDEV handle);

platform::SURFOBJ* DrvEnableSurface(platform::DHPDEV handle);
void DrvDisableSurface(platform::DHPDEV handle);

}  // namespace thermdrv
