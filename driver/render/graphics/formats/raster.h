// Pictures of one bit a dot that own their rows, and the ways to turn and copy them.
#pragma once

#include <vector>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

class Raster {
 public:
  Raster(int width, int height, int stride, uint8_t fill)
      : FWidth(width), FHeight(height), FStride(stride), FBytes(size_t(stride) * height, fill) {}

  BitRows Rows() const { return {FBytes.data(), FWidth, FHeight, FStride}; }
  // With its padding.
  std::span<uint8_t> Row(int y) {
    return {FBytes.data() + ptrdiff_t(y) * FStride, size_t(FStride)};
  }

  // Copies whole bytes, the first to byte `column` of row y. What falls outside is dropped.
  void PutBytes(int column, int y, Bytes bytes);

 private:
  int FWidth, FHeight, FStride;
  std::vector<uint8_t> FBytes;
};

// The byte with its bits in the opposite order.
uint8_t MirrorBits(uint8_t byte);

// Columns become rows. The padding gets the bits of `blank`, which is 0x00 or 0xFF.
Raster Transpose(const BitRows& picture, uint8_t blank);

// The rows without their padding, one after the other.
std::vector<uint8_t> PackRows(const BitRows& picture);

struct Placement {
  bool Transposes = false;
  bool MirrorsX = false, MirrorsY = false;  // after transposing
  int X = 0, Y = 0;                         // of the result's corner in the target
};

// Flips the target's bit for each 0 bit of the picture. Dots outside the target's rows are dropped.
void PlaceInk(const BitRows& picture, const Placement& placement, Raster& target);

}  // namespace thermdrv
