// Areas of any shape, as lists of rectangles.
#pragma once

#include <span>
#include <vector>

#include "platform/graphics/primitives.h"

namespace platform {

class Region {
 public:
  explicit Region(const RECTL& rect);

  // The part of the region that the filled path covers.
  Region Intersected(const PATHOBJ& path, FillRule rule) const;
  Region Intersected(const RECTL& rect) const;

  const RECTL& Bounds() const { return FBounds; }
  // Returns the rectangles in the order that is defined for CLIPOBJ.
  std::span<const RECTL> Rects() const { return FRects; }

 private:
  Region() = default;
  // Adds rectangles with the same top and bottom below all others. If they continue the last row,
  // that is enlarged.
  void AddBand(std::span<const RECTL> band);

  std::vector<RECTL> FRects;
  size_t FLowestBand = 0;
  RECTL FBounds;
};

// Calls `use` for each non-empty intersection of `area` with a rectangle of the region.
template <typename Use>
void ForEachPart(std::span<const RECTL> rects, const RECTL& area, const Use& use) {
  auto rect = std::ranges::upper_bound(rects, area.top, {}, &RECTL::bottom);
  for (; rect != rects.end() && rect->top < area.bottom; ++rect)
    if (const RECTL part = rect->Intersected(area); !part.IsEmpty()) use(part);
}

}  // namespace platform
