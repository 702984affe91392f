// The run-length codings of a single row, one for each format that has one. Black is a set bit.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"
#include "driver/render/graphics/formats/graphic_format.h"

namespace thermdrv {

// Appends the row without the format's framing. A format without a row coding appends nothing.
void EncodeRasterRow(GraphicFormat format, Bytes row, std::string& out);

// The numbers of MirroredRuns, for lengths and for positions: 0 to this.
inline constexpr int kLargestRasterNumber = 8191;
void PutRasterNumber(std::string& out, int number);

}  // namespace thermdrv
