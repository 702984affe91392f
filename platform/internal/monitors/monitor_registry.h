// The registry functions for monitors. Each monitor can only access the keys below its own one.
#pragma once

#include <string>

#include "platform/monitor.h"

namespace platform {

MONITORREG MonitorRegistry();
Handle OpenMonitorKey(std::u16string path);
void CloseMonitorKey(Handle key);

}  // namespace platform
