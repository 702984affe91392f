// The entry points that convert colours and patterns to the band's pixel format.
#pragma once

#include <cstdint>

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

// The header of the data that DrvRealizeBrush stores. The pattern's rows follow it, each padded to
// 32 bits; its colours begin at PaletteOffset.
struct RealizedBrush {
  platform::SIZEL Size;
  uint32_t Format = 0;  // pixels of 16 and 32 bits are converted to 24 bits
  uint16_t Flags = 0;
  uint32_t PaletteCount = 0;
  uint32_t PaletteOffset = 0;
  uint32_t Hatch = 0;
};

bool DrvRealizeBrush(platform::BRUSHOBJ* brush, platform::SURFOBJ* target,
                     const platform::SURFOBJ* pattern, const platform::XLATEOBJ* translation,
                     uint32_t hatch);

platform::DitherResult DrvDitherColor(platform::DHPDEV handle, platform::DitherMode mode,
                                      platform::COLORREF color, platform::DitherPattern pattern);

}  // namespace thermdrv
