// Sets up a terminal line for a printer.
#pragma once

#include "platform/devices.h"

namespace platform {

// Lets every byte pass unchanged. False, with errno set, when the descriptor is no serial line or
// refuses the settings. Null settings keep its speed and character format.
bool SetUpSerialLine(int descriptor, const SerialSettings* settings);

}  // namespace platform
