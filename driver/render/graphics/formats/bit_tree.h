// The graphic format BitTree. Each row is coded as its difference from the row above, in a tree of
// bytes: a bit is set when that eighth of the row has differences.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

// The longest row, in bytes, that the format can code.
inline constexpr int kLongestBitTreeRow = 512;

std::string EncodeBitTreeRows(const BitRows& picture);

// The number of leading rows to code so that they take at most `limit` bytes. If not all rows fit,
// it is one less than possible, but at least 1.
int CountBitTreeRowsWithinLimit(const BitRows& picture, size_t limit);

}  // namespace thermdrv
