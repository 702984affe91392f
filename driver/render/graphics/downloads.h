// Cells that the printer stores under a number, between DlGrStart and DlGrEnd, and that the page
// recalls. A cell that the printer already holds is only recalled.
#pragma once

#include <cstdint>

#include "driver/render/graphics/graphic_cell.h"

namespace thermdrv {

struct DriverPdev;

// The number under which the printer stores the current element's cell. Returns -1, and sets
// FreeMem to -1, when the printer can hold no more graphics.
int32_t GetGraphicNumber(DriverPdev& pdev);

// Subtracts the bytes from FreeMem. Returns false and sets FreeMem to -1 when not enough memory is
// left.
bool ReservePrinterMemory(DriverPdev& pdev, int64_t bytes);

// Downloads a cell in the model's graphic format and recalls it.
void DownloadGraphicCell(DriverPdev& pdev, const GraphicCell& cell);
void DownloadPcxCell(DriverPdev& pdev, const GraphicCell& cell);

// Queues the command that places a stored graphic, unless it would begin left of the label or above
// it.
void RecallGraphicCell(DriverPdev& pdev, int x, int y, int width, int height, int32_t number);

}  // namespace thermdrv
