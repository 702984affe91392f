// Settings are stored in tenths of a millimetre; a device context works in the printer's dots.
#pragma once

#include <cstdint>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// Rewrites the lengths of the context's DEVMODE and model in dots, the page size without its
// margins, and turns the page as the model asks. Call it once.
void ConvertSettingsToDots(DriverPdev& pdev);

// The length of a vector, rounded up.
int32_t IntHypot(int32_t a, int32_t b);

}  // namespace thermdrv
