// Passes a drawing call to the driver, if the driver has requested it. Otherwise executes it on the
// band.
#pragma once

#include "platform/graphics/context/drawing_call.h"

namespace platform {

// Returns false and sets the last error if the call fails.
bool Play(const Device& device, const DrawingCall& call);

}  // namespace platform
