// The engine's functions that create its objects and read them.
#include <cmath>
#include <new>

#include "platform/graphics/driver_interface.h"
#include "platform/graphics/raster/bitmap.h"
#include "platform/graphics/raster/color.h"
#include "platform/graphics/raster/halftone.h"

namespace platform {

SURFOBJ* EngCreateBitmap(SIZEL size, BitmapFormat format) {
  // The maximum size of a surface, because its size comes from a DEVMODE. The longest label on the
  // widest printer needs a tenth of this.
  constexpr int64_t kMaxBytes = int64_t(1) << 30;
  constexpr int32_t kMaxSide = 1 << 20;
  const auto fits = [](int32_t side) { return side > 0 && side <= kMaxSide; };
  if ((format != BMF_1BPP && format != BMF_4BPP) || !fits(size.cx) || !fits(size.cy) ||
      PaddedRowBytes(size.cx, format) * size.cy > kMaxBytes)
    return nullptr;
  try {
    return new Bitmap(size, format);
  } catch (const std::bad_alloc&) {
    return nullptr;
  }
}

bool EngAssociateSurface(SURFOBJ* surface, HDEV device, uint32_t hooks) {
  if (!surface || !device ||
      device->Palette.Colors().size() > size_t(1) << BitsPerPixel(surface->iBitmapFormat))
    return Fail(ERROR_INVALID_PARAMETER);
  surface->hdev = device;
  surface->dhpdev = device->Driver;
  static_cast<Bitmap*>(surface)->Hooks = hooks;
  return true;
}

void EngDeleteSurface(SURFOBJ* surface) {
  delete static_cast<Bitmap*>(surface);
}

HPALETTE EngCreatePalette(std::span<const COLORREF> colors) {
  return colors.size() >= 2 && colors.size() <= kMaxPaletteSize ? new EnginePalette(colors)
                                                                : nullptr;
}

void EngDeletePalette(HPALETTE palette) {
  delete palette;
}

POINTL XFORMOBJ_bApplyXform(const XFORMOBJ& m, POINTL point) {
  const auto toDots = [](double value) {
    constexpr double kLimit = 1 << 30;
    return std::isnan(value) ? 0 : int32_t(std::lround(std::clamp(value, -kLimit, kLimit)));
  };
  const double x = point.x, y = point.y;
  return {toDots(x * m.eM11 + y * m.eM21), toDots(x * m.eM12 + y * m.eM22)};
}

COLORREF XLATEOBJ_iXlate(const XLATEOBJ* translation, uint32_t pixel) {
  if (!translation || translation->pulXlate.empty()) return ColorOf(pixel);
  return pixel < translation->pulXlate.size() ? translation->pulXlate[pixel] : kWhite;
}

}  // namespace platform
