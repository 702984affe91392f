// Codes whole pictures in the formats that work row by row: headers, repeated rows and framing.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"
#include "driver/render/graphics/formats/graphic_format.h"

namespace thermdrv {

// Codes a picture. Only MirroredRuns uses the position. Returns an empty string for FedPackBits,
// which has EncodeFedRows, and for formats without a row coding.
std::string EncodeRasterGraphic(GraphicFormat format, const BitRows& picture, int x = 0, int y = 0);

// Codes `rowCount` rows of the page from `firstRow` on in the format FedPackBits. For rows that the
// picture at (x, y) does not cover, the printer only feeds the paper. A count of 0 means up to the
// picture's end.
std::string EncodeFedRows(const BitRows& picture, int x, int y, int firstRow, int rowCount);

// The number of leading rows that take at most `limit` bytes in the format ReversedRuns; at least
// 1.
int CountRowsWithinLimit(const BitRows& picture, size_t limit);

}  // namespace thermdrv
