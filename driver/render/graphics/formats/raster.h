// A picture with one bit for each dot that owns its rows, and functions to rotate and copy such
// pictures.
#pragma once

#include <vector>

#include "driver/render/graphics/formats/bit_rows.h"

namespace thermdrv {

class Raster {
 public:
  Raster(int width, int height, int stride, uint8_t fill)
      : FWidth(width), FHeight(height), FStride(stride), FBytes(size_t(stride) * height, fill) {}

  BitRows Rows() const { return {FBytes.data(), FWidth, FHeight, FStride}; }
  // The row including its padding.
  std::span<uint8_t> Row(int y) {
    return {FBytes.data() + ptrdiff_t(y) * FStride, size_t(FStride)};
  }

  // Copies bytes to row y, from its byte `column` on. Bytes outside the row are dropped.
  void PutBytes(int column, int y, Bytes bytes);

 private:
  int FWidth, FHeight, FStride;
  std::vector<uint8_t> FBytes;
};

// The byte with its bits in the opposite order.
uint8_t MirrorBits(uint8_t byte);

// Turns columns into rows. `blank`, 0x00 or 0xFF, fills the padding.
Raster Transpose(const BitRows& picture, uint8_t blank);

// Joins the rows without their padding.
std::vector<uint8_t> PackRows(const BitRows& picture);

struct Placement {
  bool Transposes = false;
  bool MirrorsX = false, MirrorsY = false;  // after transposing
  int X = 0, Y = 0;                         // the result's top left corner in the target
};

// Copies the picture's ink, its 0 bits, by inverting those dots in the target. Dots outside the
// target are dropped.
void PlaceInk(const BitRows& picture, const Placement& placement, Raster& target);

}  // namespace thermdrv
