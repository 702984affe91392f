// Cells that wait in the device context for the rest of the page, and go out as one graphic.
#pragma once

#include "driver/render/graphics/graphic_cell.h"
#include "driver/render/state/page_graphics.h"

namespace thermdrv {

struct DriverPdev;

inline BitRows RowsOf(const StoredCell& cell) {
  return {cell.Rows.data(), cell.Width, cell.Height, cell.Stride};
}

// The page's end sends these, unless the graphic format has them downloaded with the last band.
void StoreCellForPageEnd(DriverPdev& pdev, const GraphicCell& cell);

// With the last band these are downloaded as one PCX picture and recalled.
void StoreCellForDownload(DriverPdev& pdev, const GraphicCell& cell);

// For a page that is laid out as text: moves the paper by `rowCount` rows, printing what the stored
// cells have there. A count of 0 reaches to their end.
void SendStoredRows(DriverPdev& pdev, int firstRow, int rowCount);

}  // namespace thermdrv
