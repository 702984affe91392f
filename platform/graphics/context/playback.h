// Hands a drawing call to the driver where it has hooked it, and draws it on the band otherwise.
#pragma once

#include "platform/graphics/context/drawing_call.h"

namespace platform {

// False, with the last error set, when the call failed.
bool Play(const Device& device, const DrawingCall& call);

}  // namespace platform
