// Describes the printer and its page to the graphics engine.
#pragma once

#include <vector>

#include "driver/render/context/driver_pdev.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// The unprintable area consists of the DEVMODE's margins and the part that the print head cannot
// reach.
platform::GDIINFO BuildGdiInfo(DriverPdev& pdev);

// Fills in everything except the palette, which the caller creates.
platform::DEVINFO BuildDevInfo(DriverPdev& pdev);

std::vector<platform::COLORREF> PaletteColors(DriverPdev& pdev);
platform::BitmapFormat BandFormat(const DriverPdev& pdev);

// The values of DitherType.
enum DitherType : int32_t { kDitherCoarse = 0, kDitherRegular = 1, kDitherFine = 2, kNoDither = 3 };

}  // namespace thermdrv
