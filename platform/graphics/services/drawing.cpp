// The engine's functions that draw on a band.
#include <cstdlib>
#include <optional>

#include "platform/graphics/driver_interface.h"
#include "platform/graphics/raster/band_painter.h"
#include "platform/graphics/raster/bitmap.h"

namespace platform {
namespace {

constexpr int32_t kDrawn = 1;

int32_t Refuse() {
  SetLastError(ERROR_INVALID_PARAMETER);
  return kDrawingError;
}

bool IsDrawable(const SURFOBJ* surface) {
  return surface && surface->hdev;
}

// Returns the colours of a bitmap's pixel values. Without a translation, they are those of the
// band.
std::span<const COLORREF> ColorsOf(const SURFOBJ& band, const XLATEOBJ* translation) {
  return translation && !translation->pulXlate.empty() ? translation->pulXlate
                                                       : band.hdev->Palette.Colors();
}

bool IsReadable(const SURFOBJ& bitmap, std::span<const COLORREF> colors) {
  const BitmapFormat format = bitmap.iBitmapFormat;
  const bool hasIndexes = format == BMF_1BPP || format == BMF_4BPP;
  return !BoundsOf(bitmap).IsEmpty() &&
         (hasIndexes ? colors.size() >= size_t(1) << BitsPerPixel(format) : format == BMF_32BPP);
}

// Calls `draw` with a painter that uses the brush. The brush may be null for operations without a
// colour.
template <typename Draw>
int32_t WithBrush(SURFOBJ* band, const CLIPOBJ* clip, const BRUSHOBJ* brush, MIX mix,
                  const Draw& draw) {
  const auto operation = Rop2(mix & 0xFF);
  if (!IsDrawable(band) || operation < R2_BLACK || operation > R2_WHITE) return Refuse();
  const std::span<const COLORREF> colors = band->hdev->Palette.Colors();
  BandPainter painter(*band, clip, operation);
  std::optional<TiledBitmap> tiles;
  if (brush && brush->iSolidColor < colors.size())
    painter.UseIndex(uint8_t(brush->iSolidColor));
  else if (brush && brush->Pattern && IsReadable(*brush->Pattern, colors))
    painter.UseColors(tiles.emplace(*brush->Pattern, colors), HALFTONE);
  else if (brush)
    return Refuse();
  draw(painter);
  return kDrawn;
}

int32_t DrawBitmap(SURFOBJ* band, const SURFOBJ* bitmap, const CLIPOBJ* clip,
                   const XLATEOBJ* translation, const RECTL& target, const RECTL& source,
                   StretchMode mode, Rop2 operation) {
  if (!IsDrawable(band) || !bitmap) return Refuse();
  const std::span<const COLORREF> colors = ColorsOf(*band, translation);
  if (!IsReadable(*bitmap, colors) || !BoundsOf(*bitmap).Contains(source)) return Refuse();
  if (source.IsEmpty() || target.IsEmpty()) return kDrawn;
  const StretchedBitmap stretched(*bitmap, colors, source, target, mode == HALFTONE);
  BandPainter painter(*band, clip, operation);
  painter.UseColors(stretched, mode);
  painter.Paint(target);
  return kDrawn;
}

RECTL SameSizeAt(POINTL corner, const RECTL& rect) {
  return {corner.x, corner.y, corner.x + rect.Width(), corner.y + rect.Height()};
}

}  // namespace

int32_t EngBitBlt(SURFOBJ* target, const SURFOBJ* source, const CLIPOBJ* clip,
                  const XLATEOBJ* translation, const RECTL& targetRect, POINTL sourceCorner,
                  const BRUSHOBJ* brush, ROP4 operation) {
  const bool takesPattern = (operation >> 4 ^ operation) & 0x0F;
  const bool takesSource = (operation >> 2 ^ operation) & 0x33;
  if (takesPattern && (takesSource || !brush)) return Refuse();
  if (takesSource) {
    return DrawBitmap(target, source, clip, translation, targetRect,
                      SameSizeAt(sourceCorner, targetRect), COLORONCOLOR,
                      Rop2(R2_BLACK + (operation & 0xF)));
  }
  const auto mix = Rop2(R2_BLACK + (operation >> 2 & 0xF));
  return WithBrush(target, clip, brush, MixOf(mix),
                   [&](BandPainter& painter) { painter.Paint(targetRect); });
}

int32_t EngCopyBits(SURFOBJ* target, const SURFOBJ* source, const CLIPOBJ* clip,
                    const XLATEOBJ* translation, const RECTL& targetRect, POINTL sourceCorner) {
  return EngStretchBlt(target, source, clip, translation, targetRect,
                       SameSizeAt(sourceCorner, targetRect), COLORONCOLOR);
}

int32_t EngStretchBlt(SURFOBJ* target, const SURFOBJ* source, const CLIPOBJ* clip,
                      const XLATEOBJ* translation, const RECTL& targetRect, const RECTL& sourceRect,
                      StretchMode mode) {
  return DrawBitmap(target, source, clip, translation, targetRect, sourceRect, mode, R2_COPYPEN);
}

int32_t EngPaint(SURFOBJ* surface, const CLIPOBJ* clip, const BRUSHOBJ* brush, MIX mix) {
  return WithBrush(surface, clip, brush, mix,
                   [](BandPainter& painter) { painter.Paint(painter.Area()); });
}

int32_t EngLineTo(SURFOBJ* surface, const CLIPOBJ* clip, const BRUSHOBJ* brush, POINTL from,
                  POINTL to, MIX mix) {
  return WithBrush(surface, clip, brush, mix, [&](BandPainter& painter) {
    const int64_t dx = int64_t(to.x) - from.x, dy = int64_t(to.y) - from.y;
    const int64_t steps = std::max(std::abs(dx), std::abs(dy));
    const auto along = [steps](int64_t step, int64_t distance) {
      return int32_t((2 * step * distance + (distance < 0 ? -steps : steps)) / (2 * steps));
    };
    for (int64_t step = 0; step < steps; ++step) {
      const int32_t x = from.x + along(step, dx), y = from.y + along(step, dy);
      painter.Paint(RECTL{x, y, x + 1, y + 1});
    }
  });
}

int32_t EngStrokePath(SURFOBJ* surface, const PATHOBJ& path, const CLIPOBJ* clip,
                      const XFORMOBJ& transform, const BRUSHOBJ* brush, const LINEATTRS& line,
                      MIX mix) {
  return WithBrush(surface, clip, brush, mix, [&](BandPainter& painter) {
    RasterizeStroke(path, line, transform, painter.Area(),
                    [&](const Mask& mask) { painter.Paint(mask); });
  });
}

int32_t EngFillPath(SURFOBJ* surface, const PATHOBJ& path, const CLIPOBJ* clip,
                    const BRUSHOBJ* brush, MIX mix, FillRule rule) {
  return WithBrush(surface, clip, brush, mix, [&](BandPainter& painter) {
    RasterizeFill(path, rule, painter.Area(), [&](const Mask& mask) { painter.Paint(mask); });
  });
}

int32_t EngStrokeAndFillPath(SURFOBJ* surface, const PATHOBJ& path, const CLIPOBJ* clip,
                             const XFORMOBJ& transform, const BRUSHOBJ* stroke,
                             const LINEATTRS& line, const BRUSHOBJ* fill, MIX mix, FillRule rule) {
  const int32_t result = EngFillPath(surface, path, clip, fill, mix, rule);
  return result == kDrawn ? EngStrokePath(surface, path, clip, transform, stroke, line, mix)
                          : result;
}

int32_t EngTextOut(SURFOBJ* surface, const STROBJ& text, const FONTOBJ&, const CLIPOBJ* clip,
                   const BRUSHOBJ* brush, MIX mix) {
  return text.Outlines ? EngFillPath(surface, *text.Outlines, clip, brush, mix, FP_WINDINGMODE)
                       : kDrawn;
}

}  // namespace platform
