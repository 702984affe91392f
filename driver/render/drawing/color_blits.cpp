#include "driver/render/drawing/color_blits.h"

#include <memory>

#include "driver/render/page/band.h"

namespace thermdrv {
namespace {

using namespace platform;

constexpr ROP4 kSourceXor = 0x6666;
constexpr ROP4 kSourceAnd = 0x8888;

uint8_t PixelAt(const SURFOBJ& surface, int32_t x, int32_t y) {
  const uint8_t* const row = surface.pvBits + ptrdiff_t{y} * surface.lDelta;
  if (surface.iBitmapFormat == BMF_1BPP) return row[x / 8] >> (7 - x % 8) & 1;
  return row[x / 2] >> (x % 2 == 0 ? 4 : 0) & 0xF;
}

// Maps all palette indexes that mean white to 0.
uint8_t InkOf(uint8_t index) {
  return index == kFirstInk || index == kSecondInk ? index : 0;
}

template <typename Combine>
void CombinePixels(SURFOBJ& band, const SURFOBJ& source, const RECTL& area, Combine combine) {
  for (int32_t y = area.top; y < area.bottom; ++y)
    for (int32_t x = area.left; x < area.right; ++x) {
      const int index = combine(PixelAt(source, x - area.left, y - area.top), PixelAt(band, x, y));
      uint8_t& pair = band.pvBits[ptrdiff_t{y} * band.lDelta + x / 2];
      pair = static_cast<uint8_t>(x % 2 == 0 ? (pair & 0x0F) | index << 4 : (pair & 0xF0) | index);
    }
}

bool XorSource(SURFOBJ& band, const SURFOBJ& source, const XLATEOBJ* translation,
               const RECTL& area) {
  const std::unique_ptr<SURFOBJ, decltype(&EngDeleteSurface)> inks(
      EngCreateBitmap(source.sizlBitmap, band.iBitmapFormat), EngDeleteSurface);
  const RECTL whole = {0, 0, area.Width(), area.Height()};
  if (!inks || !EngAssociateSurface(inks.get(), band.hdev, 0) ||
      EngStretchBlt(inks.get(), &source, nullptr, translation, whole, whole, COLORONCOLOR) != 1)
    return false;
  CombinePixels(band, *inks, area,
                [](uint8_t from, uint8_t to) { return InkOf(from) ^ InkOf(to); });
  return true;
}

}  // namespace

bool CombineWithColorBand(SURFOBJ& band, const SURFOBJ& source, const XLATEOBJ* translation,
                          const RECTL& targetRect, ROP4 rop) {
  const bool fits = SIZEL{targetRect.Width(), targetRect.Height()} == source.sizlBitmap &&
                    RECTL{0, 0, band.sizlBitmap.cx, band.sizlBitmap.cy}.Contains(targetRect);
  if (band.iBitmapFormat != BMF_4BPP || !fits) return false;
  if (rop == kSourceXor) return XorSource(band, source, translation, targetRect);
  if (rop != kSourceAnd || source.iBitmapFormat > BMF_4BPP) return false;
  // The source is a mask that clears the area of the picture that follows.
  CombinePixels(band, source, targetRect, [](uint8_t mask, uint8_t to) { return mask ? 0 : to; });
  return true;
}

}  // namespace thermdrv
