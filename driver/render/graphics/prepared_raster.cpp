#include "driver/render/graphics/prepared_raster.h"

#include "base/one_of.h"
#include "driver/render/elements/placement.h"
#include "driver/render/graphics/graphic_data.h"

namespace thermdrv {
namespace {

constexpr int64_t kMostRasterBytes = 1 << 27;

int RoundUp(int value, int step) {
  return (value + step - 1) / step * step;
}

bool IsUpsideDown(const DriverPdev& pdev) {
  return IsTypeBetween(pdev, 900, 902);
}

bool PlacesPicturesAtAnyDot(DriverPdev& pdev) {
  return (pdev.Param("Optimize"_param) == 6 && !pdev.Param("NativeGr"_param)) ||
         base::IsOneOf(pdev.PrinterType(), 410, 970) || IsUpsideDown(pdev) ||
         (pdev.PrinterType() == 300 && pdev.Param("VDPI"_param) > 400);
}

// Returns whether the picture must be extended to the label's corner.
bool PadsToLabelCorner(DriverPdev& pdev) {
  return pdev.PrinterType() == 850 && pdev.Param("DrawMode"_param) == 3;
}

bool InkIsOne(DriverPdev& pdev) {
  const bool byModel = pdev.Param("InvertGr"_param) == 1 && !IsSwitchedToPcx(pdev);
  const bool isReversed =
      (base::IsOneOf(pdev.PrinterType(), 1020, 1060) && pdev.Param("Download"_param) == 4) ||
      (pdev.PrinterType() == 510 && pdev.Param("NativeGr"_param));
  return byModel != isReversed;
}

bool IsPlausible(const Rect& rect) {
  return std::ranges::all_of(std::array{rect.Left, rect.Top, rect.Right, rect.Bottom},
                             [](int32_t edge) {
                               return edge >= -kFarthestPosition && edge <= kFarthestPosition;
                             }) &&
         rect.Width() >= 0 && rect.Height() >= 0;
}

// Draws the picture's ink with its corner at `corner`. A part beyond the page's edge is left out
// when the rotation would bring it to the front.
void DrawTurned(DriverPdev& pdev, const Rect& onPage, BitRows picture, Point corner, Raster& dots) {
  const bool rowsRunUpward =
      (pdev.Param("TopDown"_param) != 0) != base::IsOneOf(pdev.PrinterType(), 500, 510, 800);
  int turns = (GetPageRotation(pdev) + ExtraQuarterTurn(pdev) + (IsUpsideDown(pdev) ? 2 : 0)) % 4;
  if (rowsRunUpward && turns % 2 == 1) turns = 4 - turns;

  const auto excess = [](int64_t edge, int64_t limit, int size) {
    return int(std::clamp<int64_t>(edge - limit, 0, size));
  };
  const int right = excess(onPage.Right, pdev.Param("PageWidth"_param), picture.Width);
  const int below = excess(onPage.Bottom, pdev.Param("PageHeight"_param), picture.Height);
  if (turns == 1 || turns == 2) picture.Width -= right;
  if (turns >= 2) picture.Height -= below;

  const int shift = rowsRunUpward ? below : 0;
  const Placement placements[] = {
      {false, false, rowsRunUpward, corner.X, corner.Y},
      {true, rowsRunUpward, true, corner.X, corner.Y},
      {false, true, !rowsRunUpward, corner.X, corner.Y - shift},
      {true, !rowsRunUpward, false, corner.X - shift, corner.Y},
  };
  PlaceInk(picture, placements[turns], dots);
}

}  // namespace

BlockSize BlockSizeOf(DriverPdev& pdev) {
  constexpr int64_t kLargest = 4096;
  const auto limited = [&](int64_t dots) { return int(std::clamp<int64_t>(dots, 1, kLargest)); };
  return {limited(int64_t(pdev.Param("MinHBlockSize"_param)) * pdev.Param("HDPIRatio"_param)),
          limited(pdev.Param("MinVBlockSize"_param))};
}

std::optional<PreparedRaster> PrepareGraphicRaster(DriverPdev& pdev, int x, int y,
                                                   const BitRows& picture) {
  const BlockSize block = BlockSizeOf(pdev);
  const Rect onPage = Rect::At({x, y}, picture.Width, picture.Height);
  AlignedRect aligned{MapRectToDevice(pdev, onPage), {}};
  if (!PlacesPicturesAtAnyDot(pdev))
    aligned = AlignGraphicRect(pdev, aligned.Area, block.Width, block.Height);
  auto& [area, corner] = aligned;
  if (!IsPlausible(onPage) || !IsPlausible(area) || !IsPlausible(Rect::At(corner, 0, 0)))
    return std::nullopt;

  int stride = RoundUp(RoundUp(area.Width(), block.Width), 16) / 8;
  if (PadsToLabelCorner(pdev)) {
    const Point padding{std::max(area.Left, 0) / 8 * 8, std::max(area.Top, 0)};
    stride += padding.X / 8;
    area.Left -= padding.X;
    area.Top -= padding.Y;
    corner = {corner.X + padding.X, corner.Y + padding.Y};
  }
  if (int64_t(stride) * area.Height() > kMostRasterBytes) return std::nullopt;

  Raster dots(area.Width(), area.Height(), stride, InkIsOne(pdev) ? 0x00 : 0xFF);
  DrawTurned(pdev, onPage, picture, corner, dots);
  return PreparedRaster{area.Left, area.Top, std::move(dots)};
}

}  // namespace thermdrv
