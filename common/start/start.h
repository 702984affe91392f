// Starts and stops the shared services, in the order in which they need each other.
#pragma once

#include <optional>

#include "zelcommon_export.h"

namespace orv {

// Sets the conversion factors, and creates the debug message collector and the font manager.
// Requires the Qt application object. Without a resolution, that of the screen is used. StopCommon
// must be called as often as this function. Only the first start and the last stop have an effect.
ZELCOMMON_EXPORT void StartCommon(std::optional<int> pixelsPerInch = {});
ZELCOMMON_EXPORT void StopCommon();

}  // namespace orv
