// Each native device has a direct printer of the platform's spooler. The kernel sets it up, and the
// spooler plug-in queues the device's jobs there.
#pragma once

#include <optional>
#include <string>

#include "packages/framework/messages/host_message.h"

namespace orv {

// Returns the name of the device's printer. It contains the device's identifier, so that a renamed
// device keeps its jobs.
std::u16string PrinterOfDevice(TDeviceID device);
// Returns the device to which a direct printer belongs, or std::nullopt for any other printer.
std::optional<TDeviceID> DeviceOfPrinter(const std::u16string& printer);

// Returns the error message for the platform's last failed call on this thread.
QString LastPlatformError();

}  // namespace orv
