// Settings are stored in tenths of a millimetre; a device context works in the printer's dots.
#pragma once

#include <cstdint>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// Converts the lengths in the context's DEVMODE and model to dots, subtracts the margins from the
// page size, and rotates the page as the model requires. Call it only once for each context.
void ConvertSettingsToDots(DriverPdev& pdev);

// The length of a vector, rounded up. For a diagonal, it is the side times 1.414, rounded down.
int32_t IntHypot(int32_t a, int32_t b);

}  // namespace thermdrv
