// BitTree: each row as its difference from the row above, in a tree of bytes whose bits tell which
// eighths hold anything.
#pragma once

#include <string>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

// No picture may have longer rows.
inline constexpr int kLongestBitTreeRow = 512;

std::string EncodeBitTreeRows(const BitRows& picture);

// How many of the leading rows to send together so that they stay below the limit; at least one.
int CountBitTreeRowsWithinLimit(const BitRows& picture, size_t limit);

}  // namespace thermdrv
