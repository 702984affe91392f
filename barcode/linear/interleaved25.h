// The bars of interleaved 2 of 5, which several symbols are written in.
#pragma once

#include <span>

#include "barcode/linear/linear_symbol.h"

namespace barq {

// Writes a whole symbol, start and stop included. `digits` are values, an even number of them.
void PutInterleaved25(LinearSymbol& symbol, std::span<const uint8_t> digits);

}  // namespace barq
