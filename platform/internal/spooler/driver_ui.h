// The calls of a driver's user-interface library by the spooler itself.
#pragma once

#include <string>

namespace platform {

// The driver's default DEVMODEW; empty when the driver has no user-interface library.
std::string DriverDefaultDevMode(const std::u16string& printer);

// Lets the driver prepare a printer that was just added.
void RaiseInstallEvent(const std::u16string& printer);

}  // namespace platform
