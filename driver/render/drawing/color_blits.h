// Raster operations on a band with two inks, which work on its palette indexes.
#pragma once

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// Combines a whole source with the band by "source xor" or "source and". False, with the band
// unchanged, for any other operation or format, and unless the source fills a rectangle of the
// band.
bool CombineWithColorBand(platform::SURFOBJ& band, const platform::SURFOBJ& source,
                          const platform::XLATEOBJ* translation, const platform::RECTL& targetRect,
                          platform::ROP4 rop);

}  // namespace thermdrv
