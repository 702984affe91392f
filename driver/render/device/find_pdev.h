// Finds the device context for a handle or surface that the graphics engine passes to an entry
// point.
#pragma once

#include "driver/render/context/driver_pdev.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// Returns null, with the last error set, for a null handle or one of another driver.
inline DriverPdev* FindPdev(platform::DHPDEV handle) {
  auto* const pdev = static_cast<DriverPdev*>(handle);
  if (pdev && pdev->Signature == DriverPdev::kSignature) return pdev;
  platform::SetLastError(platform::ERROR_INVALID_PARAMETER);
  return nullptr;
}

inline DriverPdev* PdevOf(const platform::SURFOBJ* surface) {
  return FindPdev(surface ? surface->dhpdev : nullptr);
}

}  // namespace thermdrv
