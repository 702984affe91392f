// The entry point for text. What is set in one of the printer's fonts becomes an element; the
// engine draws the rest on the band.
#pragma once

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

platform::TextOutCall DrvTextOut;

}  // namespace thermdrv
