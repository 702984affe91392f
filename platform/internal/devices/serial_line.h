// Sets up a terminal line for a printer.
#pragma once

#include "platform/devices.h"

namespace platform {

// Configures a serial line so that all data is transferred unchanged. Returns false and sets errno
// if the descriptor is not a serial line or refuses the settings. Null settings keep its speed and
// character format.
bool SetUpSerialLine(int descriptor, const SerialSettings* settings);

}  // namespace platform
