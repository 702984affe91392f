// Tables for printers that select a barcode's bar widths by a single density code.
#pragma once

#include <cstdint>
#include <optional>
#include <span>

namespace thermdrv {

struct BarRatio {
  uint8_t Narrow = 0;
  uint8_t Wide = 0;

  bool operator==(const BarRatio&) const = default;
};

// The bar ratio for the ratio codes 1, 2, 3 and 9 of a model's barcodes; nullopt for other codes.
std::optional<BarRatio> FixedRatio(int32_t ratioCode);

struct Density {
  uint8_t RatioCode;  // for PDF417, the row height
  uint8_t Narrow;     // dots
  uint8_t Code;
};

// The densities of a barcode type; empty for a type that these printers lack.
std::span<const Density> DensitiesOf(int32_t type, int32_t dpi);

// A value for the parameter `wide` of LookupMonarchRatio: use `ratioCode` and do not derive it from
// the width of the wide bars.
inline constexpr int32_t kRatioCodeIsGiven = 99;

// Returns the density code for a narrow bar width and a ratio, or the type's first code if there is
// no such density. Returns 0 for an unknown `wide` and for a type without densities.
int32_t LookupMonarchRatio(int32_t type, int32_t narrow, int32_t ratioCode, int32_t wide,
                           int32_t dpi);

}  // namespace thermdrv
