// The positions of the codewords' modules in a Data Matrix symbol.
#pragma once

#include <cstdint>
#include <span>

#include "barcode/matrix/datamatrix/symbol_sizes.h"
#include "barcode/matrix/module_grid.h"

namespace barq::datamatrix {

// Draws the whole symbol, finder patterns included.
ModuleGrid rsgrdenc_place_symbols_in_matrix(const SymbolSize& size,
                                            std::span<const uint16_t> codewords);

}  // namespace barq::datamatrix
