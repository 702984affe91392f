#include "platform/graphics/context/realized_brush.h"

#include "platform/graphics/raster/color_source.h"

namespace platform {

PictureSurface::PictureSurface(const Picture& picture)
    : Surface(
          SurfaceOver(picture.Rows.get(), picture.Size, picture.IsBilevel ? BMF_1BPP : BMF_32BPP)) {
  if (picture.IsBilevel) Translation.pulXlate = picture.BilevelColors;
}

RealizedBrush::RealizedBrush(const Device& device, const Brush& brush) {
  if (brush.Pattern)
    UsePattern(device, *brush.Pattern);
  else if (brush.Alpha != kOpaque)
    UsePixel(ToArgb(brush.Color, brush.Alpha));
  else
    UseColor(device, brush.Color & kWhite);
}

void RealizedBrush::UsePattern(const Device& device, const Picture& picture) {
  const PictureSurface pattern(picture);
  FTile = pattern.Surface;
  if (picture.IsBilevel) {
    const auto [width, height] = picture.Size;
    FPixels.resize(size_t(width) * height);
    const TiledBitmap source(pattern.Surface, pattern.Translation.pulXlate);
    for (int y = 0; y < height; ++y)
      source.ReadRow(0, y, std::span(FPixels).subspan(size_t(y) * width, width));
    FTile = SurfaceOver(reinterpret_cast<const uint8_t*>(FPixels.data()), picture.Size, BMF_32BPP);
  }
  FBrush.Pattern = &FTile;
  // The driver may store its own form of the brush. If it fails to, the engine still draws with its
  // tile.
  if (auto* const realize = device[INDEX_DrvRealizeBrush])
    realize(&FBrush, &device.Band(), &pattern.Surface, &pattern.Translation, kNoHatch);
}

void RealizedBrush::UseColor(const Device& device, COLORREF color) {
  const EnginePalette& palette = device.Palette();
  if (color == kBlack || palette.Find(color)) {
    FBrush.iSolidColor = palette.Nearest(color);
    return;
  }
  const BitmapFormat format = device.Band().iBitmapFormat;
  auto* const dither = device[INDEX_DrvDitherColor];
  const DitherMode mode = format == BMF_1BPP ? DM_MONOCHROME : DM_DEFAULT;
  switch (dither ? dither(device.Pdev(), mode, color, FDither) : DCR_HALFTONE) {
    case DCR_HALFTONE:
      UsePixel(ToArgb(color));
      break;
    case DCR_DRIVER:
      FTile = SurfaceOver(FDither.data(), {8, 8}, format);
      FBrush.Pattern = &FTile;
      break;
    default:
      FBrush.iSolidColor = palette.Nearest(color);
  }
}

void RealizedBrush::UsePixel(Argb color) {
  FPixels = {color};
  FTile = SurfaceOver(reinterpret_cast<const uint8_t*>(FPixels.data()), {1, 1}, BMF_32BPP);
  FBrush.Pattern = &FTile;
}

}  // namespace platform
