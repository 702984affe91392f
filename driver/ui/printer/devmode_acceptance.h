// Checks whether the private part of a DEVMODE from outside can be trusted.
#pragma once

#include "platform/devmode.h"

namespace thermui {

enum class DevModeVerdict { Own, Damaged, Foreign };

// Label programs change their DEVMODE without updating the checksum, so the function corrects it
// for them.
DevModeVerdict AcceptDevMode(platform::DEVMODEW& devMode);

}  // namespace thermui
