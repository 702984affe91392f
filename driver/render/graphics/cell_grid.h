// Covers the ink of a picture with few rectangles of whole blocks.
#pragma once

#include <vector>

#include "driver/render/graphics/prepared_raster.h"
#include "driver/render/state/rect.h"

namespace thermdrv {

// In dots of the picture, by their top left corners; those at its edge may reach beyond it. A limit
// counts blocks, and 0 is none.
std::vector<Rect> CutGraphicCells(const BitRows& picture, uint8_t blank, BlockSize block,
                                  int mostAcross, int mostDown);

}  // namespace thermdrv
