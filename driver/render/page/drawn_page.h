// The page of an ordinary job, which an application has drawn; it is sent when the application ends
// it.
#pragma once

#include "platform/graphics/driver_interface.h"

namespace thermdrv {

struct DriverPdev;

// Sends the page's header and the band as graphics, then, for each pass, the queued elements and
// the end commands.
void SendDrawnPage(DriverPdev& pdev, const platform::SURFOBJ& band);

}  // namespace thermdrv
