// Divides a prepared picture into cells, which are sent as separate graphics. How it is divided
// depends on the printer.
#pragma once

#include <cstdint>

#include "driver/render/graphics/graphic_cell.h"

namespace thermdrv {

struct DriverPdev;

// The values of the model capability "Optimize". Any other value means Whole.
enum class CuttingMode : int32_t {
  Whole = 0,
  InkedBlocks = 1,
  Trimmed = 2,
  BufferStrips = 3,  // as many rows as the printer's buffer holds
  TrimmedIfPlaced = 4,
  StoredForPageEnd = 5,
  StoredForDownload = 6,
  SplitAtGaps = 7,
  RowStrips = 8,
  ColumnStrips = 9,
};

void EmitCells(DriverPdev& pdev, const GraphicCell& picture, CuttingMode mode);

}  // namespace thermdrv
