// The bits that MSI and Plessey write: a bar and a space, of which one is wide.
#pragma once

#include "barcode/linear/linear_symbol.h"

namespace barq {

inline void PutBit(LinearSymbol& symbol, bool bit) {
  symbol.Put(bit ? 21 : 12);
}

}  // namespace barq
