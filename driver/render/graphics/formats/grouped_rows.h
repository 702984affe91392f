// The graphic formats BitRuns and RowRepeat. Both store a repeat count for equal rows and code each
// row with its padding.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

// BitRuns: lengths of runs of bits, short pairs of them in one byte.
std::string EncodeBitRunGraphic(const BitRows& picture);

// RowRepeat: literal and repeated bytes in turn.
std::string EncodeRowRepeatGraphic(const BitRows& picture);

}  // namespace thermdrv
