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

// The page, grown to whole blocks of the printer's graphics.
Rect FullBandRect(DriverPdev& pdev);

// Sends the part of the band that BandRect names, each ink as a picture of its own.
void SendBandGraphic(DriverPdev& pdev, const platform::SURFOBJ& band);

// The part of the band that holds ink; its height is not positive when there is none.
Rect InkBoundsOf(DriverPdev& pdev, const platform::SURFOBJ& band);

}  // namespace thermdrv
