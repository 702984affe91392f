// Writes a bit of MSI or Plessey: a wide bar and a narrow space for 1, the reverse for 0.
#pragma once

#include "barcode/linear/linear_symbol.h"

namespace barq {

inline void PutBit(LinearSymbol& symbol, bool bit) {
  symbol.Put(bit ? 21 : 12);
}

}  // namespace barq
