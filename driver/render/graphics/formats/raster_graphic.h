// Whole pictures in the formats that code them row by row: headers, repeated rows and framing.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"
#include "driver/render/graphics/formats/graphic_format.h"

namespace thermdrv {

// Only MirroredRuns tells a position. FedPackBits has a function of its own; it and the formats
// without a row coding give nothing.
std::string EncodeRasterGraphic(GraphicFormat format, const BitRows& picture, int x = 0, int y = 0);

// FedPackBits: `rowCount` rows of the page from `firstRow` on, of which the printer feeds those
// that the picture at (x, y) does not cover. A count of 0 reaches to the picture's end.
std::string EncodeFedRows(const BitRows& picture, int x, int y, int firstRow, int rowCount);

// How many of the leading rows make at most `limit` bytes in ReversedRuns; at least one.
int CountRowsWithinLimit(const BitRows& picture, size_t limit);

}  // namespace thermdrv
