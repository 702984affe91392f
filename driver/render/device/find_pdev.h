// From what the graphics engine hands to an entry point to the device context.
#pragma once

#include "driver/render/context/driver_pdev.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// Null, with the last error set, for a missing or foreign one.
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
