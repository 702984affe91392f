// The dots that a filled or stroked path covers, without smoothing.
#pragma once

#include <functional>
#include <vector>

#include "platform/graphics/primitives.h"

namespace platform {

// A set bit for each covered dot, the leftmost in the highest bit. The left edge is a multiple of
// 8, so that its bytes line up with a band's.
struct Mask {
  RECTL Bounds;
  int Stride = 0;
  std::vector<uint8_t> Bits;

  // `column` is the number of bytes from the left edge of the page.
  const uint8_t* At(int column, int y) const {
    return Bits.data() + ptrdiff_t(y - Bounds.top) * Stride + (column - Bounds.left / 8);
  }
  bool Covers(int x, int y) const { return *At(x / 8, y) & 0x80 >> x % 8; }
};

// A rectangle that holds every dot that filling the path can cover.
RECTL FillBounds(const PATHOBJ& path);
// A rectangle that holds every dot that stroking the path can cover.
RECTL StrokeBounds(const PATHOBJ& path, const LINEATTRS& line, const XFORMOBJ& transform);

// Receives the covered dots. A large area is divided into several masks from top to bottom. Each
// mask is only valid during the call.
using MaskCallback = std::function<void(const Mask&)>;
// Calls `use` with the dots that the filled path covers in `area`. Coordinates are not negative.
void RasterizeFill(const PATHOBJ& path, FillRule rule, const RECTL& area, const MaskCallback& use);
// Calls `use` with the dots that the stroked path covers in `area`. No line is thinner than a dot.
void RasterizeStroke(const PATHOBJ& path, const LINEATTRS& line, const XFORMOBJ& transform,
                     const RECTL& area, const MaskCallback& use);

}  // namespace platform
