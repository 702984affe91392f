// The registry functions that monitors get: each sees only the keys below its own.
#pragma once

#include <string>

#include "platform/monitor.h"

namespace platform {

MONITORREG MonitorRegistry();
Handle OpenMonitorKey(std::u16string path);
void CloseMonitorKey(Handle key);

}  // namespace platform
