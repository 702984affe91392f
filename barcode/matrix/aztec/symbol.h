// The sizes of Aztec Code symbols and the positions of their bits.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

#include "barcode/frame/bit_string.h"
#include "barcode/matrix/module_grid.h"

namespace barq::aztec {

struct SymbolSize {
  int Layers;
  bool Compact;

  int WordBits() const { return Layers <= 2 ? 6 : Layers <= 8 ? 8 : Layers <= 22 ? 10 : 12; }
  int Modules() const { return ((Compact ? 88 : 112) + 16 * Layers) * Layers; }
  size_t Words() const { return static_cast<size_t>(Modules() / WordBits()); }
  // The largest number of data words that the mode message can state.
  size_t MaxDataWords() const { return Compact ? 64 : 2048; }
};

inline constexpr int kMaxLayers = 32;
inline constexpr int kMaxCompactLayers = 4;

// `modeMessage` has 28 bits for a compact symbol and 40 for a full one.
ModuleGrid drawAztSymbol(const SymbolSize& size, const BitString& modeMessage,
                         std::span<const uint16_t> words);

}  // namespace barq::aztec
