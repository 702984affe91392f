#include "platform/graphics/raster/halftone.h"

namespace platform {
namespace {

// Returns the threshold in the middle of step `rank` of `steps`.
constexpr int ThresholdOf(int rank, int steps) {
  return (2 * rank + 1) * 255 / (2 * steps);
}

// Returns the threshold for a pattern with two clusters per cell, which grow on a diagonal grid.
// Thermal heads print clusters more evenly than single dots.
int ClusteredThreshold(int x, int y) {
  constexpr int kSide = 6;
  constexpr uint8_t kRanks[kSide][kSide] = {{16, 8, 14, 19, 27, 21}, {6, 0, 2, 29, 35, 33},
                                            {12, 4, 10, 23, 31, 25}, {18, 26, 20, 17, 9, 15},
                                            {28, 34, 32, 7, 1, 3},   {22, 30, 24, 13, 5, 11}};
  return ThresholdOf(kRanks[y % kSide][x % kSide], kSide * kSide);
}

int BayerThreshold(int x, int y) {
  int rank = 0;
  for (int bit = 0; bit < 3; ++bit) rank = rank << 2 | ((x ^ y) >> bit & 1) << 1 | (y >> bit & 1);
  return ThresholdOf(rank, 64);
}

// Returns the threshold for a pattern of scattered dots. It uses the R2 low-discrepancy sequence,
// which is evenly distributed at every level and never repeats.
int ScatteredThreshold(int x, int y) {
  constexpr uint32_t kStepX = 3242174889u, kStepY = 2447445414u;
  return int(((uint32_t(x) * kStepX + uint32_t(y) * kStepY) >> 16) * 255 >> 16);
}

}  // namespace

int ScreenThreshold(uint32_t screen, int x, int y) {
  if (screen == HT_PATSIZE_8x8) return BayerThreshold(x, y);
  return screen == HT_PATSIZE_SUPERCELL ? ScatteredThreshold(x, y) : ClusteredThreshold(x, y);
}

void Quantizer::Choose(COLORREF color) {
  FColor = color;
  FMixture = FMode == HALFTONE ? FDevice.Palette.MixtureFor(color)
                               : InkMixture{FDevice.Palette.Nearest(color), 0, 255, 0};
}

}  // namespace platform
