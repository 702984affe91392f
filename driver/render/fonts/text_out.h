// The entry point for text. Text in one of the printer's fonts becomes an element; the graphics
// engine draws other text on the band.
#pragma once

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

platform::TextOutCall DrvTextOut;

}  // namespace thermdrv
