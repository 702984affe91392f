// A driver may replace black upright lines and boxes with the printer's own. The printer draws
// those over the band and can only add ink, so the engine keeps back the calls where that would
// show.
#pragma once

#include <span>

#include "platform/graphics/context/drawing_call.h"

namespace platform {

// Sets StaysOnBand of lines and boxes that a later call may overpaint other than in solid black.
void KeepOverpaintedOnBand(std::span<DrawingCall> calls, const RECTL& page);

// Returns the bounds of a stroke that consists of horizontal and vertical segments. They are
// smaller than StrokeBounds. Returns nullopt for other strokes.
std::optional<RECTL> UprightStrokeBounds(const PATHOBJ& path, const Pen& pen);

}  // namespace platform
