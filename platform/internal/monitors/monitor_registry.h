// The registry as monitors see it: handles of keys below their own.
#pragma once

#include <string>

#include "platform/monitor.h"

namespace platform {

MONITORREG MonitorRegistry();
Handle OpenMonitorKey(std::u16string path);
void CloseMonitorKey(Handle key);

}  // namespace platform
