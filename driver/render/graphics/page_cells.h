// Sends cells of a picture inside the page, between the commands GrStart and GrEnd.
#pragma once

#include "driver/render/graphics/graphic_cell.h"
#include "driver/render/graphics/graphic_data.h"

namespace thermdrv {

// Sends a cell in the model's graphic format.
void EmitPageGraphicCell(DriverPdev& pdev, const GraphicCell& cell);

void EmitPcxPageCell(DriverPdev& pdev, const GraphicCell& cell, const PcxGraphic& graphic);

// Sends the command for a row of dots that begins at x.
void SendGraphicLine(DriverPdev& pdev, int slot, int x, int width, Bytes row);

}  // namespace thermdrv
