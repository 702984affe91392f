// Simulates colours that the printer does not have by patterns of its own colours.
#pragma once

#include "platform/graphics/raster/palette.h"

namespace platform {

// The engine's data of a device, which is required for drawing on its bitmaps.
struct EngineDevice {
  DHPDEV Driver = nullptr;
  EnginePalette Palette;
  uint32_t Screen = HT_PATSIZE_6x6_M;  // HalftonePattern
};

// Returns the threshold of a dot, from 0 to 254. The dot is printed with an ink if the ink's share
// is above it. Patterns are aligned to the page, so that there is no seam between areas with the
// same colour.
int ScreenThreshold(uint32_t screen, int x, int y);

// Chooses the palette index of each dot.
class Quantizer {
 public:
  Quantizer(const EngineDevice& device, StretchMode mode) : FDevice(device), FMode(mode) {}

  uint8_t IndexAt(COLORREF color, int x, int y) {
    if (color != FColor) Choose(color);
    if (FMixture.FirstShare == 255) return FMixture.First;
    if (FMixture.FirstShare + FMixture.SecondShare == 0) return FDevice.Palette.Paper();
    const int threshold = ScreenThreshold(FDevice.Screen, x, y);
    if (threshold < FMixture.FirstShare) return FMixture.First;
    return threshold < FMixture.FirstShare + FMixture.SecondShare ? FMixture.Second
                                                                  : FDevice.Palette.Paper();
  }

 private:
  void Choose(COLORREF color);

  const EngineDevice& FDevice;
  const StretchMode FMode;
  // The last colour and its mixture, as neighbouring dots mostly have the same colour.
  COLORREF FColor = kWhite;
  InkMixture FMixture;
};

}  // namespace platform
