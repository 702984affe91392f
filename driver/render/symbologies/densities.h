// Some printers take a barcode's bar widths as one density code.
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

// What the ratio codes 1, 2, 3 and 9 of a model's barcodes stand for.
std::optional<BarRatio> FixedRatio(int32_t ratioCode);

struct Density {
  uint8_t RatioCode;  // of PDF417: the row height
  uint8_t Narrow;     // dots
  uint8_t Code;
};

// Empty for a type that these printers lack.
std::span<const Density> DensitiesOf(int32_t type, int32_t dpi);

// As `wide`: the ratio code does not follow from the wide width.
inline constexpr int32_t kRatioCodeIsGiven = 99;

// The type's first code when none fits.
int32_t LookupMonarchRatio(int32_t type, int32_t narrow, int32_t ratioCode, int32_t wide,
                           int32_t dpi);

}  // namespace thermdrv
