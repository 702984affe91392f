// The bitmap on which the graphics engine draws all that the printer cannot draw by itself. One
// band covers the whole page.
#pragma once

#include "driver/render/state/rect.h"
#include "platform/graphics/driver_interface.h"

namespace thermdrv {

struct DriverPdev;

// The palette indexes of a band with two inks. All others are white.
inline constexpr uint8_t kFirstInk = 2;
inline constexpr uint8_t kSecondInk = 1;

// The page's rectangle, enlarged to whole blocks of the printer's graphics.
Rect FullBandRect(DriverPdev& pdev);

// Sends the part of the band within BandRect. Each ink is sent as a separate picture.
void SendBandGraphic(DriverPdev& pdev, const platform::SURFOBJ& band);

// The bounding box of the band's ink; its height is 0 or negative when there is no ink.
Rect InkBoundsOf(DriverPdev& pdev, const platform::SURFOBJ& band);

}  // namespace thermdrv
