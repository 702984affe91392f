// The three looks of the program: palettes over Qt's Fusion style, with icons to match.
#pragma once

#include <chrono>
#include <cstdint>

#include "zelcorepluginframework_export.h"

namespace orv {

// The styles of the program. Their numbers are stored in the settings.
enum class TzelAppStyle : uint8_t { Silver = 1, Blue = 2, Black = 3 };

// Applies the style to all windows, including open ones. Icons are only available after the first
// call.
ZELCOREPLUGINFRAMEWORK_EXPORT void ApplyAppStyle(TzelAppStyle style);

// Sets how long the mouse must rest before a tool tip is shown.
ZELCOREPLUGINFRAMEWORK_EXPORT void SetHintPause(std::chrono::milliseconds pause);

}  // namespace orv
