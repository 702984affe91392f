// Converts a picture on the page to the printer's orientation, block grid and polarity.
#pragma once

#include <optional>

#include "driver/render/graphics/formats/raster.h"
#include "driver/render/graphics/graphic_cell.h"

namespace thermdrv {

struct DriverPdev;

// The size in dots of the smallest piece of a picture that the printer can address.
struct BlockSize {
  int Width = 1, Height = 1;
};

BlockSize BlockSizeOf(DriverPdev& pdev);

struct PreparedRaster {
  int X, Y;
  Raster Dots;

  GraphicCell Cell() const { return {X, Y, Dots.Rows()}; }
};

// The picture's 0 bits are ink. Returns nullopt when the result would be larger than any label or
// far outside it.
std::optional<PreparedRaster> PrepareGraphicRaster(DriverPdev& pdev, int x, int y,
                                                   const BitRows& picture);

}  // namespace thermdrv
