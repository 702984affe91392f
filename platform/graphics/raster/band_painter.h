// Paints on a band with 1 or 4 bits per dot. All raster operations are executed here.
#pragma once

#include <vector>

#include "platform/graphics/raster/color_source.h"
#include "platform/graphics/raster/halftone.h"
#include "platform/graphics/raster/mask.h"

namespace platform {

// Used for one drawing call. The band must be associated with a device; the clip may be null.
class BandPainter {
 public:
  BandPainter(SURFOBJ& band, const CLIPOBJ* clip, Rop2 operation);

  void UseIndex(uint8_t index);
  void UseColors(const ColorSource& source, StretchMode mode);

  // The band inside the bounds of the clip. Nothing outside it is painted.
  const RECTL& Area() const { return FArea; }

  void Paint(const RECTL& rect) { PaintClipped(rect, nullptr); }
  void Paint(const Mask& mask) { PaintClipped(mask.Bounds, &mask); }

 private:
  void PaintClipped(const RECTL& rect, const Mask* mask);
  void PaintBytes(const RECTL& rect, const Mask* mask);
  void PaintDots(const RECTL& rect, const Mask* mask);

  SURFOBJ& FBand;
  const CLIPOBJ* const FClip;
  const RECTL FArea;
  const MixTable& FTable;
  uint8_t FIndex = 0;
  const ColorSource* FSource = nullptr;
  StretchMode FMode = COLORONCOLOR;
  std::vector<Argb> FColors;
};

}  // namespace platform
