#include "driver/render/drawing/brushes.h"

#include <algorithm>
#include <cstring>

#include "driver/render/context/job_kinds.h"
#include "driver/render/device/capabilities.h"
#include "driver/render/device/find_pdev.h"

namespace thermdrv {
namespace {

using namespace platform;

int Channel(COLORREF color, int index) {
  return color >> 8 * index & 0xFF;
}

size_t BitsPerPixel(uint32_t format) {
  constexpr size_t kBits[] = {1, 1, 4, 8, 16, 24, 32};
  return format < std::size(kBits) ? kBits[format] : 1;
}

size_t RowSize(int32_t width, uint32_t format) {
  return (width * BitsPerPixel(format) + 31) / 32 * 4;
}

void CopyRowAs24Bits(const SURFOBJ& pattern, const uint8_t* row, const XLATEOBJ* translation,
                     uint8_t* out) {
  const size_t pixelSize = BitsPerPixel(pattern.iBitmapFormat) / 8;
  for (int32_t x = 0; x < pattern.sizlBitmap.cx; ++x) {
    uint32_t pixel = 0;
    std::memcpy(&pixel, row + x * pixelSize, pixelSize);
    const COLORREF color = XLATEOBJ_iXlate(translation, pixel);
    for (int channel = 0; channel < 3; ++channel) *out++ = Channel(color, channel);
  }
}

// Returns the position of a cell in the order in which the cells of an 8 x 8 tile turn white.
// Successive cells are as far apart as possible.
int BayerThreshold(int x, int y) {
  int threshold = 0;
  for (int bit = 0; bit < 3; ++bit)
    threshold = threshold << 2 | ((x ^ y) >> bit & 1) << 1 | (y >> bit & 1);
  return threshold;
}

void FillGreyPattern(COLORREF color, DitherPattern pattern) {
  const int luminance =
      (77 * Channel(color, 0) + 151 * Channel(color, 1) + 28 * Channel(color, 2)) / 256;
  const int level = (luminance + 1) / 4;
  std::ranges::fill(pattern, 0);
  for (int y = 0; y < 8; ++y)
    for (int x = 0; x < 8; ++x)
      if (BayerThreshold(x, y) < level) pattern[4 * y] |= 0x80 >> x;
}

uint8_t NearestIndex(std::span<const COLORREF> palette, COLORREF color) {
  const auto distance = [&](COLORREF entry) {
    int sum = 0;
    for (int channel = 0; channel < 3; ++channel) {
      const int difference = Channel(entry, channel) - Channel(color, channel);
      sum += difference * difference;
    }
    return sum;
  };
  return static_cast<uint8_t>(std::ranges::min_element(palette, {}, distance) - palette.begin());
}

}  // namespace

bool DrvRealizeBrush(BRUSHOBJ* brush, SURFOBJ* target, const SURFOBJ* pattern,
                     const XLATEOBJ* translation, uint32_t hatch) {
  constexpr uint32_t kStandardHatches = 6;
  constexpr size_t kHeaderSize = 32;
  if (!PdevOf(target)) return false;
  const bool converts = pattern->iBitmapFormat == BMF_16BPP || pattern->iBitmapFormat == BMF_32BPP;
  const uint32_t format = converts ? BMF_24BPP : pattern->iBitmapFormat;
  const size_t rowSize = RowSize(pattern->sizlBitmap.cx, format);
  const int32_t rows = hatch < kStandardHatches ? 0 : pattern->sizlBitmap.cy;
  const auto palette = translation ? translation->pulXlate : std::span<const COLORREF>();
  const RealizedBrush header = {
      .Size = pattern->sizlBitmap,
      .Format = format,
      .Flags = static_cast<uint16_t>(pattern->fjBitmap | (converts ? BMF_TOPDOWN : 0)),
      .PaletteCount = static_cast<uint32_t>(palette.size()),
      .PaletteOffset = static_cast<uint32_t>(kHeaderSize + rows * rowSize),
      .Hatch = hatch};

  const auto record = BRUSHOBJ_pvAllocRbrush(brush, header.PaletteOffset + palette.size_bytes());
  std::memcpy(record.data(), &header, sizeof header);
  for (int32_t y = 0; y < rows; ++y) {
    const uint8_t* const row = pattern->pvBits + ptrdiff_t{y} * pattern->lDelta;
    uint8_t* const out = &record[sizeof header + y * rowSize];
    if (converts)
      CopyRowAs24Bits(*pattern, row, translation, out);
    else
      std::memcpy(out, row, rowSize);
  }
  if (!palette.empty())
    std::memcpy(&record[header.PaletteOffset], palette.data(), palette.size_bytes());
  return true;
}

DitherResult DrvDitherColor(DHPDEV handle, DitherMode mode, COLORREF color, DitherPattern pattern) {
  DriverPdev* const pdev = FindPdev(handle);
  const int32_t type = pdev ? pdev->Param("DitherType"_param) : kDitherCoarse;
  if (mode == DM_MONOCHROME) {
    FillGreyPattern(color, pattern);
    const bool halftones =
        (type >= kDitherCoarse && type < kNoDither) || (type == kNoDither && !IsColorMode(*pdev));
    return halftones ? DCR_HALFTONE : DCR_SOLID;
  }
  if (type != kNoDither) return DCR_HALFTONE;
  if (BandFormat(*pdev) == BMF_4BPP)
    std::ranges::fill(pattern, NearestIndex(PaletteColors(*pdev), color) * 0x11);
  return DCR_DRIVER;
}

}  // namespace thermdrv
