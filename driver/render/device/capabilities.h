// What the graphics engine is told about the printer and its page.
#pragma once

#include <vector>

#include "driver/render/context/driver_pdev.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// What the printer cannot reach of the page is added to the DEVMODE's margins.
platform::GDIINFO BuildGdiInfo(DriverPdev& pdev);

// All but the palette, which the caller creates.
platform::DEVINFO BuildDevInfo(DriverPdev& pdev);

std::vector<platform::COLORREF> PaletteColors(DriverPdev& pdev);
platform::BitmapFormat BandFormat(const DriverPdev& pdev);

// The values of DitherType.
enum DitherType : int32_t { kDitherCoarse = 0, kDitherRegular = 1, kDitherFine = 2, kNoDither = 3 };

}  // namespace thermdrv
