// The colours of a drawing call with more than one colour.
#pragma once

#include <span>

#include "platform/graphics/driver_interface.h"
#include "platform/graphics/raster/color.h"

namespace platform {

class ColorSource {
 public:
  // The colours of the page's dots from (x, y) to the right.
  virtual void ReadRow(int x, int y, std::span<Argb> colors) const = 0;

 protected:
  // `palette` has a colour for every pixel value, unless the bitmap has 32 bits.
  ColorSource(const SURFOBJ& bitmap, std::span<const COLORREF> palette)
      : FBitmap(bitmap), FPalette(palette) {}
  ~ColorSource() = default;

  Argb ColorAt(const uint8_t* row, int x) const;

  const SURFOBJ& FBitmap;

 private:
  const std::span<const COLORREF> FPalette;
};

// A bitmap repeated from the page's corner.
class TiledBitmap final : public ColorSource {
 public:
  TiledBitmap(const SURFOBJ& bitmap, std::span<const COLORREF> palette)
      : ColorSource(bitmap, palette) {}
  void ReadRow(int x, int y, std::span<Argb> colors) const override;
};

// A part of a bitmap, stretched over a rectangle of the page. A dot takes the pixel under its
// middle. With `averages` a dot that covers several pixels takes their mean, unless all of them are
// pure black or white, so that bars and letters keep sharp edges.
class StretchedBitmap final : public ColorSource {
 public:
  StretchedBitmap(const SURFOBJ& bitmap, std::span<const COLORREF> palette, const RECTL& source,
                  const RECTL& target, bool averages);
  void ReadRow(int x, int y, std::span<Argb> colors) const override;

 private:
  Argb Average(const RECTL& pixels, Argb middle) const;

  const RECTL FSource, FTarget;
  const bool FAverages;
};

}  // namespace platform
