#include "platform/graphics/raster/band_painter.h"

#include "platform/graphics/raster/bitmap.h"
#include "platform/graphics/raster/region.h"

namespace platform {

BandPainter::BandPainter(SURFOBJ& band, const CLIPOBJ* clip, Rop2 operation)
    : FBand(band),
      FClip(clip),
      FArea(clip ? clip->rclBounds.Intersected(BoundsOf(band)) : BoundsOf(band)),
      FTable(band.hdev->Palette.TableFor(operation)) {}

void BandPainter::UseIndex(uint8_t index) {
  FIndex = index;
  FSource = nullptr;
}

void BandPainter::UseColors(const ColorSource& source, StretchMode mode) {
  FSource = &source;
  FMode = mode;
}

void BandPainter::PaintClipped(const RECTL& rect, const Mask* mask) {
  const bool isComplex = FClip && FClip->iDComplexity == DC_COMPLEX;
  const bool byBytes = !FSource && FBand.iBitmapFormat == BMF_1BPP;
  ForEachPart(isComplex ? FClip->Rects : std::span(&FArea, 1), rect.Intersected(FArea),
              [&](const RECTL& part) { byBytes ? PaintBytes(part, mask) : PaintDots(part, mask); });
}

// Paints with a single colour on one bit per dot. Every operation then either keeps or clears the
// bit, and may invert it afterwards.
void BandPainter::PaintBytes(const RECTL& rect, const Mask* mask) {
  const uint8_t flip = FTable[FIndex][0] ? 0xFF : 0x00;
  const uint8_t clear = FTable[FIndex][0] == FTable[FIndex][1] ? 0xFF : 0x00;
  const int first = rect.left / 8, last = (rect.right - 1) / 8 - first;
  const auto firstEdge = uint8_t(0xFF >> rect.left % 8);
  const auto lastEdge = uint8_t(0xFF00 >> ((rect.right - 1) % 8 + 1));
  for (int y = rect.top; y < rect.bottom; ++y) {
    uint8_t* const row = RowOf(FBand, y) + first;
    const uint8_t* const covered = mask ? mask->At(first, y) : nullptr;
    const auto paint = [=](int i, uint8_t dots) {
      if (covered) dots &= covered[i];
      row[i] = uint8_t((row[i] & ~(dots & clear)) ^ (dots & flip));
    };
    paint(0, last == 0 ? firstEdge & lastEdge : firstEdge);
    for (int i = 1; i < last; ++i) paint(i, 0xFF);
    if (last > 0) paint(last, lastEdge);
  }
}

void BandPainter::PaintDots(const RECTL& rect, const Mask* mask) {
  const BitmapFormat format = FBand.iBitmapFormat;
  const EnginePalette& palette = FBand.hdev->Palette;
  Quantizer quantizer(*FBand.hdev, FMode);
  FColors.resize(rect.Width());
  for (int y = rect.top; y < rect.bottom; ++y) {
    uint8_t* const row = RowOf(FBand, y);
    if (FSource) FSource->ReadRow(rect.left, y, FColors);
    for (int x = rect.left; x < rect.right; ++x) {
      if (mask && !mask->Covers(x, y)) continue;
      const uint32_t there = PixelAt(row, x, format);
      uint8_t index = FIndex;
      if (FSource) {
        const Argb pixel = FColors[x - rect.left];
        if (AlphaOf(pixel) == 0) continue;
        const bool isOpaque = AlphaOf(pixel) == kOpaque;
        index = quantizer.IndexAt(isOpaque ? ColorOf(pixel) : Blend(pixel, palette[there]), x, y);
      }
      if (const uint8_t result = FTable[index][there]; result != there)
        SetPixelAt(row, x, format, result);
    }
  }
}

}  // namespace platform
