// What the page's band and its end need of graphics.
#pragma once

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

struct DriverPdev;
struct Rect;

// Widens the bounds, which are empty while top >= bottom, to the rows and the columns of 16 dots
// that hold a 0 bit. Right and bottom are exclusive.
void FindBitmapInkBounds(const BitRows& band, Rect& bounds);

// Sends the cells that were stored during the page as one graphic, a command for each row.
void EmitPageRaster(DriverPdev& pdev);

}  // namespace thermdrv
