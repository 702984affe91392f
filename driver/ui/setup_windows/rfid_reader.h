// The window for printers of family 248 that sets up the RFID reader and reads a tag.
#pragma once

#include "driver/ui/setup_bindings/setup_window.h"

namespace thermui {

inline constexpr int kRfidReaderWindow = 298;
inline constexpr int kRfidPowerEdit = 159;

void OnRfidReaderCommand(const SetupWindow& window, int control, Notification notification);

}  // namespace thermui
