// The colours of a band: white paper and the printer's inks.
#pragma once

#include <array>
#include <optional>
#include <span>
#include <vector>

#include "platform/graphics/driver_interface.h"

namespace platform {

inline constexpr size_t kMaxPaletteSize = 16;

// The shares of up to two inks that simulate a colour, in 255ths of the area. The rest remains
// blank.
struct InkMixture {
  uint8_t First = 0, Second = 0;
  int FirstShare = 0, SecondShare = 0;
};

// The index that a raster operation leaves, by the index drawn and the index that was there.
using MixTable = std::array<std::array<uint8_t, kMaxPaletteSize>, kMaxPaletteSize>;

struct EnginePalette {
 public:
  // `colors` must contain 2 to kMaxPaletteSize colours.
  explicit EnginePalette(std::span<const COLORREF> colors);

  std::span<const COLORREF> Colors() const { return {FColors.data(), FSize}; }
  COLORREF operator[](size_t index) const { return FColors[index]; }
  uint8_t Paper() const { return FPaper; }
  // The first index of each colour but white.
  const std::vector<uint8_t>& Inks() const { return FInks; }

  std::optional<uint8_t> Find(COLORREF color) const;
  uint8_t Nearest(COLORREF color) const;
  InkMixture MixtureFor(COLORREF color) const;
  // The table of a raster operation. It mixes colours, so that the result looks as on a screen.
  const MixTable& TableFor(Rop2 operation) const { return FTables[operation - R2_BLACK]; }

 private:
  bool HasBlackOnly() const { return FInks.size() == 1 && FColors[FInks[0]] == kBlack; }
  MixTable MakeTable(Rop2 operation) const;

  std::array<COLORREF, kMaxPaletteSize> FColors;
  size_t FSize;
  uint8_t FPaper = 0;
  std::vector<uint8_t> FInks;
  std::array<MixTable, R2_WHITE> FTables;
};

}  // namespace platform
