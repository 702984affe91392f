// The page of an ordinary job: an application has drawn it, and it is sent at its end.
#pragma once

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

struct DriverPdev;

// The header, the band as graphics, then each pass with the queued elements and the page's end.
void SendDrawnPage(DriverPdev& pdev, const platform::SURFOBJ& band);

}  // namespace thermdrv
