// Bitmaps in memory and their single pixels.
#pragma once

#include <vector>

#include "base/little_endian.h"
#include "platform/graphics/driver_interface.h"

namespace platform {

constexpr int BitsPerPixel(BitmapFormat format) {
  constexpr int kBits[] = {0, 1, 4, 8, 16, 24, 32};
  return kBits[format];
}

constexpr int64_t PaddedRowBytes(int64_t width, BitmapFormat format) {
  return (width * BitsPerPixel(format) + 31) / 32 * 4;
}

// A surface over rows that belong to the caller.
inline SURFOBJ SurfaceOver(const uint8_t* rows, SIZEL size, BitmapFormat format) {
  const auto rowBytes = int32_t(PaddedRowBytes(size.cx, format));
  return {.sizlBitmap = size,
          .iBitmapFormat = format,
          .pvBits = const_cast<uint8_t*>(rows),
          .cjBits = size_t(rowBytes) * size.cy,
          .lDelta = rowBytes};
}

// A surface that owns its rows, which begin zeroed.
class Bitmap : public SURFOBJ {
 public:
  Bitmap(SIZEL size, BitmapFormat format)
      : SURFOBJ(SurfaceOver(nullptr, size, format)), FRows(cjBits) {
    pvBits = FRows.data();
  }
  Bitmap(const Bitmap&) = delete;
  Bitmap& operator=(const Bitmap&) = delete;

  uint32_t Hooks = 0;  // SurfaceHook

 private:
  std::vector<uint8_t> FRows;
};

inline RECTL BoundsOf(const SURFOBJ& surface) {
  return {0, 0, surface.sizlBitmap.cx, surface.sizlBitmap.cy};
}

inline uint8_t* RowOf(const SURFOBJ& surface, int y) {
  return surface.pvBits + ptrdiff_t(y) * surface.lDelta;
}

// The engine makes no bitmaps of other depths than 1, 4 and 32 bits.
inline uint32_t PixelAt(const uint8_t* row, int x, BitmapFormat format) {
  if (format == BMF_1BPP) return row[x >> 3] >> (7 - (x & 7)) & 1;
  if (format == BMF_4BPP) return row[x >> 1] >> (x & 1 ? 0 : 4) & 0xF;
  return base::LoadLe<uint32_t>(row + 4 * ptrdiff_t(x));
}

// Sets a pixel of a bitmap with 1 or 4 bits per pixel.
inline void SetPixelAt(uint8_t* row, int x, BitmapFormat format, unsigned value) {
  const bool isMono = format == BMF_1BPP;
  uint8_t& byte = row[isMono ? x >> 3 : x >> 1];
  const int shift = isMono ? 7 - (x & 7) : (x & 1 ? 0 : 4);
  byte = uint8_t((byte & ~((isMono ? 0x1 : 0xF) << shift)) | value << shift);
}

}  // namespace platform
