// Cells that the printer stores under a number, between DlGrStart and DlGrEnd, and that the page
// recalls. What the printer already holds is only recalled.
#pragma once

#include <cstdint>

#include "driver/render/graphics/graphic_cell.h"

namespace thermdrv {

struct DriverPdev;

// The number of the current element's cell. When the printer can hold no more graphics it is -1,
// and FreeMem is too.
int32_t GetGraphicNumber(DriverPdev& pdev);

// Takes the bytes from FreeMem. False, with FreeMem -1, when they would use it up.
bool ReservePrinterMemory(DriverPdev& pdev, int64_t bytes);

// In the model's graphic format.
void DownloadGraphicCell(DriverPdev& pdev, const GraphicCell& cell);
void DownloadPcxCell(DriverPdev& pdev, const GraphicCell& cell);

// Queues the command that places a stored graphic, unless it would begin outside the label.
void RecallGraphicCell(DriverPdev& pdev, int x, int y, int width, int height, int32_t number);

}  // namespace thermdrv
