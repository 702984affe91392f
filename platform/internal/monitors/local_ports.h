// The built-in monitor of the computer's own serial and parallel ports.
#pragma once

#include "platform/monitor.h"

namespace platform {

inline constexpr char16_t kLocalPortMonitor[] = u"Local Port";

MONITOR2* InitializeLocalPorts(MONITORINIT* init, Handle* monitor);

}  // namespace platform
