// A driver may replace black upright lines and boxes with the printer's own. The printer draws
// those over the band and can only add ink, so the engine keeps back the calls where that would
// show.
#pragma once

#include <span>

#include "platform/graphics/context/drawing_call.h"

namespace platform {

// Sets StaysOnBand of lines and boxes that a later call may overpaint other than in solid black.
void KeepOverpaintedOnBand(std::span<DrawingCall> calls, const RECTL& page);

// The bounds of a stroke whose segments are all upright, which are tighter than StrokeBounds.
// Nothing for another stroke.
std::optional<RECTL> UprightStrokeBounds(const PATHOBJ& path, const Pen& pen);

}  // namespace platform
