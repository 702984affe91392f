// The three looks of the program: palettes over Qt's Fusion style, with icons to match.
#pragma once

#include <chrono>
#include <cstdint>

#include "zelcorepluginframework_export.h"

namespace orv {

// The numbers are stored in the settings.
enum class TzelAppStyle : uint8_t { Silver = 1, Blue = 2, Black = 3 };

// For all windows, open ones too. Icons are found only after the first call.
ZELCOREPLUGINFRAMEWORK_EXPORT void ApplyAppStyle(TzelAppStyle style);

// How long the mouse rests before a tool tip shows.
ZELCOREPLUGINFRAMEWORK_EXPORT void SetHintPause(std::chrono::milliseconds pause);

}  // namespace orv
