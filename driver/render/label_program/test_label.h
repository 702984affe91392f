// A single label that shows something which the printer has stored.
#pragma once

#include <functional>

#include "driver/render/state/rect.h"

namespace thermdrv {

struct DriverPdev;

// `draw` gets the point at which to begin. The job keeps the one copy and the cutter turned off.
void PrintTestLabel(DriverPdev& pdev, const std::function<void(Point)>& draw);

}  // namespace thermdrv
