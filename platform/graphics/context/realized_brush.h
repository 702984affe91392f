// A program's brush in the terms of a device's band.
#pragma once

#include <array>

#include "platform/graphics/context/device.h"
#include "platform/graphics/raster/color.h"

namespace platform {

// A picture as a surface, with the colours of its pixel values. The picture must outlive it.
struct PictureSurface {
  explicit PictureSurface(const Picture& picture);

  SURFOBJ Surface;
  XLATEOBJ Translation;
};

// A brush in a colour of the band's palette is solid. For any other colour the driver chooses a
// solid one, a pattern or halftoning.
class RealizedBrush {
 public:
  RealizedBrush(const Device& device, const Brush& brush);
  RealizedBrush(const RealizedBrush&) = delete;
  RealizedBrush& operator=(const RealizedBrush&) = delete;

  const BRUSHOBJ* Get() const { return &FBrush; }

 private:
  void UsePattern(const Device& device, const Picture& picture);
  void UseColor(const Device& device, COLORREF color);
  // Uses a tile with a single pixel, which the band's painter converts to a halftone.
  void UsePixel(Argb color);

  BRUSHOBJ FBrush;
  SURFOBJ FTile;
  std::array<uint8_t, DitherPattern::extent> FDither{};
  std::vector<Argb> FPixels;
};

}  // namespace platform
