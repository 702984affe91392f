// Starts and stops the shared services, in the order in which they need each other.
#pragma once

#include <optional>

#include "zelcommon_export.h"

namespace orv {

// Needs the Qt application object. Sets the conversion factors, then creates the debug message
// collector, then the font manager. Without a resolution it takes the screen's.
// Each call wants its StopCommon; only the first start and the last stop do something.
ZELCOMMON_EXPORT void StartCommon(std::optional<int> pixelsPerInch = {});
ZELCOMMON_EXPORT void StopCommon();

}  // namespace orv
