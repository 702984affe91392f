#include "platform/graphics/raster/color_source.h"

#include "platform/graphics/raster/bitmap.h"

namespace platform {
namespace {

// Maps dots to pixels in one direction.
struct Axis {
  int64_t SourceStart, SourceLength, TargetStart, TargetLength;

  int PixelAtHalfDot(int64_t halves) const {
    return int(SourceStart + (halves - 2 * TargetStart) * SourceLength / (2 * TargetLength));
  }
  int Middle(int dot) const { return PixelAtHalfDot(2 * int64_t(dot) + 1); }
  // Returns the pixels for a dot. There is at least one.
  std::pair<int, int> Range(int dot) const {
    if (SourceLength <= TargetLength) return {Middle(dot), Middle(dot) + 1};
    return {PixelAtHalfDot(2 * int64_t(dot)), PixelAtHalfDot(2 * int64_t(dot) + 2)};
  }
};

bool IsPure(Argb pixel) {
  return pixel == ToArgb(kBlack) || pixel == ToArgb(kWhite) || AlphaOf(pixel) == 0;
}

}  // namespace

Argb ColorSource::ColorAt(const uint8_t* row, int x) const {
  const uint32_t pixel = PixelAt(row, x, FBitmap.iBitmapFormat);
  return FBitmap.iBitmapFormat == BMF_32BPP ? pixel : ToArgb(FPalette[pixel]);
}

void TiledBitmap::ReadRow(int x, int y, std::span<Argb> colors) const {
  const uint8_t* const row = RowOf(FBitmap, y % FBitmap.sizlBitmap.cy);
  int column = x % FBitmap.sizlBitmap.cx;
  for (Argb& color : colors) {
    color = ColorAt(row, column);
    if (++column == FBitmap.sizlBitmap.cx) column = 0;
  }
}

StretchedBitmap::StretchedBitmap(const SURFOBJ& bitmap, std::span<const COLORREF> palette,
                                 const RECTL& source, const RECTL& target, bool averages)
    : ColorSource(bitmap, palette),
      FSource(source),
      FTarget(target),
      FAverages(averages &&
                (source.Width() > target.Width() || source.Height() > target.Height())) {}

void StretchedBitmap::ReadRow(int x, int y, std::span<Argb> colors) const {
  const Axis across{FSource.left, FSource.Width(), FTarget.left, FTarget.Width()};
  const Axis down{FSource.top, FSource.Height(), FTarget.top, FTarget.Height()};
  const uint8_t* const row = RowOf(FBitmap, down.Middle(y));
  if (across.SourceLength == across.TargetLength && !FAverages) {
    int column = across.Middle(x);
    for (Argb& color : colors) color = ColorAt(row, column++);
    return;
  }
  const auto [top, bottom] = down.Range(y);
  for (Argb& color : colors) {
    color = ColorAt(row, across.Middle(x));
    if (FAverages) {
      const auto [left, right] = across.Range(x);
      color = Average({left, top, right, bottom}, color);
    }
    ++x;
  }
}

Argb StretchedBitmap::Average(const RECTL& pixels, Argb middle) const {
  uint64_t sums[3] = {}, alpha = 0;
  bool arePure = true;
  for (int y = pixels.top; y < pixels.bottom; ++y) {
    const uint8_t* const row = RowOf(FBitmap, y);
    for (int x = pixels.left; x < pixels.right; ++x) {
      const Argb pixel = ColorAt(row, x);
      arePure = arePure && IsPure(pixel);
      alpha += AlphaOf(pixel);
      for (int channel = 0; channel < 3; ++channel)
        sums[channel] += ChannelOf(ColorOf(pixel), channel) * AlphaOf(pixel);
    }
  }
  if (arePure) return middle;
  const auto mean = COLORREF(sums[0] / alpha | sums[1] / alpha << 8 | sums[2] / alpha << 16);
  return ToArgb(mean, uint8_t(alpha / (uint64_t(pixels.Width()) * pixels.Height())));
}

}  // namespace platform
