// Prints a single label that shows what is stored in the printer, such as a font or graphic.
#pragma once

#include <functional>

#include "driver/render/state/rect.h"

namespace thermdrv {

struct DriverPdev;

// Calls `draw` with the position of the first element. The job is set to one copy without cutting,
// and is not reset afterwards.
void PrintTestLabel(DriverPdev& pdev, const std::function<void(Point)>& draw);

}  // namespace thermdrv
