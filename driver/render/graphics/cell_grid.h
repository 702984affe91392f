// Covers the ink of a picture with few rectangles of whole blocks.
#pragma once

#include <vector>

#include "driver/render/graphics/prepared_raster.h"
#include "driver/render/state/rect.h"

namespace thermdrv {

// Returns rectangles, in dots, that cover the picture's ink. Those at the picture's edge may reach
// beyond it. `mostAcross` and `mostDown` limit a rectangle's size in blocks; 0 means no limit.
std::vector<Rect> CutGraphicCells(const BitRows& picture, uint8_t blank, BlockSize block,
                                  int mostAcross, int mostDown);

}  // namespace thermdrv
