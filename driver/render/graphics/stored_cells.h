// Stores cells of a picture in the device context until the page is complete, and sends them as one
// graphic.
#pragma once

#include "driver/render/graphics/graphic_cell.h"
#include "driver/render/state/page_graphics.h"

namespace thermdrv {

struct DriverPdev;

inline BitRows RowsOf(const StoredCell& cell) {
  return {cell.Rows.data(), cell.Width, cell.Height, cell.Stride};
}

// Stores a cell that EmitPageRaster sends at the page's end. In the format EscapedRuns, the stored
// cells are downloaded with the page's last band instead.
void StoreCellForPageEnd(DriverPdev& pdev, const GraphicCell& cell);

// Stores a cell. With the page's last band, all stored cells are downloaded as one PCX picture and
// recalled.
void StoreCellForDownload(DriverPdev& pdev, const GraphicCell& cell);

// For a page that consists of lines of text: prints the dots of the stored cells in the next
// `rowCount` rows and feeds the paper. If the count is 0, this includes all remaining rows.
void SendStoredRows(DriverPdev& pdev, int firstRow, int rowCount);

}  // namespace thermdrv
