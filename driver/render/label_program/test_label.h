// Prints a single label that shows what is stored in the printer, such as a font or graphic.
#pragma once

#include <functional>

#include "driver/render/state/rect.h"

namespace thermdrv {

struct DriverPdev;

// `draw` gets the position of the first element. Sets the job to one copy without cutting, and
// leaves it so.
void PrintTestLabel(DriverPdev& pdev, const std::function<void(Point)>& draw);

}  // namespace thermdrv
