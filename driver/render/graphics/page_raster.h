// Finds the ink in the page's band, and sends the stored cells at the page's end.
#pragma once

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

struct DriverPdev;
struct Rect;

// Enlarges `bounds` to include all ink, that is 0 bits, of the band, horizontally in steps of 16
// dots. Bounds with top >= bottom are empty. Right and bottom are exclusive.
void FindBitmapInkBounds(const BitRows& band, Rect& bounds);

// Sends the cells that were stored during the page as one graphic, a command for each row.
void EmitPageRaster(DriverPdev& pdev);

}  // namespace thermdrv
