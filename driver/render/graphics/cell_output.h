// Sends one cell of a picture: inside the page, or as a download that the page recalls.
#pragma once

#include "driver/render/graphics/graphic_cell.h"

namespace thermdrv {

struct DriverPdev;

void EmitGraphicCell(DriverPdev& pdev, const GraphicCell& cell);

}  // namespace thermdrv
