// Draws QR Code symbols: function patterns, codewords and the mask that suits readers best.
#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "barcode/matrix/module_grid.h"
#include "barcode/matrix/qr/versions.h"

namespace barq::qr {

struct Symbol {
  explicit Symbol(int side) : Modules(side, side), IsData(side, side) {}

  int Side() const { return Modules.Rows(); }

  ModuleGrid Modules;
  ModuleGrid IsData;  // 1 for modules of codewords, to which masks are applied
};

// The symbol with its codewords, without format information and mask.
Symbol set_pattern(int model, int version, std::span<const uint16_t> codewords);

inline constexpr int kMasks = 8;

// The masked symbol with the format information of the mask.
ModuleGrid make_pattern(const Symbol& symbol, int model, Level level, int mask);

// The mask that leaves the fewest areas and patterns that readers stumble over.
int estimate_pattern(const Symbol& symbol, int model, Level level);

}  // namespace barq::qr
