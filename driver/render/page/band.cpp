#include "driver/render/page/band.h"

#include <algorithm>
#include <array>
#include <vector>

#include "driver/render/context/driver_pdev.h"
#include "driver/render/elements/placement.h"
#include "driver/render/graphics/graphic_object.h"
#include "driver/render/graphics/page_raster.h"

namespace thermdrv {
namespace {

using platform::SURFOBJ;

int32_t WholeBlocks(int32_t length, int64_t block) {
  block = std::clamp<int64_t>(block, 1, INT16_MAX);
  return static_cast<int32_t>(std::max<int64_t>((length + block - 1) / block, 1) * block);
}

BitRows RowsOf(const SURFOBJ& band) {
  return {band.pvBits, band.sizlBitmap.cx, band.sizlBitmap.cy, band.lDelta};
}

// The dots of one ink as a picture with one bit per dot. 0 stands for ink.
class ColorPlane {
 public:
  ColorPlane(const SURFOBJ& band, uint8_t ink) : FBits(band.cjBits / 4), FRows(RowsOf(band)) {
    std::array<uint8_t, 256> twoDots;
    for (int pair = 0; pair < 256; ++pair)
      twoDots[pair] = (pair >> 4 != ink) << 1 | ((pair & 0xF) != ink);
    const uint8_t* in = band.pvBits;
    for (uint8_t& out : FBits) {
      out = twoDots[in[0]] << 6 | twoDots[in[1]] << 4 | twoDots[in[2]] << 2 | twoDots[in[3]];
      in += 4;
    }
    FRows.Data = FBits.data();
    FRows.Stride /= 4;
  }

  const BitRows& Rows() const { return FRows; }

 private:
  std::vector<uint8_t> FBits;
  BitRows FRows;
};

// Sends an area of the band. Its left edge must be a multiple of 8.
void SendArea(DriverPdev& pdev, const BitRows& rows, const Rect& area) {
  const BitRows part = {rows.Row(area.Top).data() + area.Left / 8,
                        std::min(area.Right, rows.Width) - area.Left,
                        std::min(area.Bottom, rows.Height) - area.Top, rows.Stride};
  EmitGraphicObject(pdev, area.Left, area.Top, part);
}

}  // namespace

Rect FullBandRect(DriverPdev& pdev) {
  const Rect page = PageRect(pdev);
  const int64_t blockWidth =
      int64_t{pdev.Param("MinHBlockSize"_param)} * pdev.Param("HDPIRatio"_param);
  return {0, 0, WholeBlocks(page.Right, blockWidth),
          WholeBlocks(page.Bottom, pdev.Param("MinVBlockSize"_param))};
}

void SendBandGraphic(DriverPdev& pdev, const SURFOBJ& band) {
  const Rect area = pdev.BandRect;
  if (band.iBitmapFormat == platform::BMF_1BPP) return SendArea(pdev, RowsOf(band), area);
  SendArea(pdev, ColorPlane(band, kFirstInk).Rows(), area);
  pdev.ColorPlane = 1;
  SendArea(pdev, ColorPlane(band, kSecondInk).Rows(), area);
  pdev.ColorPlane = 0;
}

Rect InkBoundsOf(DriverPdev& pdev, const SURFOBJ& band) {
  const Rect page = PageRect(pdev);
  const auto boundsOf = [&](const BitRows& rows) {
    Rect bounds = {page.Right, page.Bottom, 0, 0};
    FindBitmapInkBounds(rows, bounds);
    return bounds;
  };
  if (band.iBitmapFormat == platform::BMF_1BPP) return boundsOf(RowsOf(band));
  const Rect a = boundsOf(ColorPlane(band, kFirstInk).Rows());
  const Rect b = boundsOf(ColorPlane(band, kSecondInk).Rows());
  return {std::min(a.Left, b.Left), std::min(a.Top, b.Top), std::max(a.Right, b.Right),
          std::max(a.Bottom, b.Bottom)};
}

}  // namespace thermdrv
