// The bars of interleaved 2 of 5, which several symbologies use.
#pragma once

#include <span>

#include "barcode/linear/linear_symbol.h"

namespace barq {

// Writes a whole symbol, start and stop included. `digits` contains an even number of values from
// 0 to 9.
void PutInterleaved25(LinearSymbol& symbol, std::span<const uint8_t> digits);

}  // namespace barq
