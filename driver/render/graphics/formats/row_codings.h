// The run-length codings of a single row, for all graphic formats that have one. A set bit is
// black.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"
#include "driver/render/graphics/formats/graphic_format.h"

namespace thermdrv {

// Appends the coded row without the format's framing. Appends nothing for a format without a row
// coding.
void EncodeRasterRow(GraphicFormat format, Bytes row, std::string& out);

// The largest length or position that the format MirroredRuns can express.
inline constexpr int kLargestRasterNumber = 8191;
void PutRasterNumber(std::string& out, int number);

}  // namespace thermdrv
