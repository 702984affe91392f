#include "driver/render/drawing/drawing_calls.h"

#include <algorithm>

#include "driver/render/context/job_kinds.h"
#include "driver/render/device/capabilities.h"
#include "driver/render/device/find_pdev.h"
#include "driver/render/drawing/color_blits.h"
#include "driver/render/drawing/path_shapes.h"
#include "driver/render/elements/shape_elements.h"
#include "driver/render/job/job.h"

namespace thermdrv {
namespace {

using namespace platform;

// The index of black in the palette of a band with a single ink.
constexpr uint32_t kBlackIndex = 0;
constexpr uint32_t kWhiteIndex = 1;

constexpr ROP4 kBlackness = 0x0000;
constexpr ROP4 kPatternCopy = 0xF0F0;

Rect RectOf(const RECTL& rect) {
  return Rect{rect.left, rect.top, rect.right, rect.bottom}.Normalized();
}

bool IsSolid(const BRUSHOBJ* brush, uint32_t index) {
  return brush && brush->iSolidColor == index;
}

bool IsComplex(const CLIPOBJ* clip) {
  return clip && clip->iDComplexity > DC_RECT;
}

bool IsTrivial(const CLIPOBJ* clip) {
  return !clip || clip->iDComplexity == DC_TRIVIAL;
}

bool IsInside(const CLIPOBJ* clip, const Rect& rect) {
  return IsTrivial(clip) ||
         clip->rclBounds.Contains({rect.Left, rect.Top, rect.Right, rect.Bottom});
}

// Returns whether the printer itself can draw lines. That is impossible with two inks: index 0 is
// white then, and the element's command contains no ink.
bool SubstitutesLines(DriverPdev& pdev) {
  return pdev.Param("SubstLines"_param) && !IsColorMode(pdev);
}

bool IsSubstitutable(DriverPdev& pdev, const CLIPOBJ* clip, const BRUSHOBJ* brush, MIX mix) {
  return SubstitutesLines(pdev) && !IsComplex(clip) && IsSolid(brush, kBlackIndex) &&
         (mix == MixOf(R2_COPYPEN) || mix == MixOf(R2_BLACK));
}

bool PrinterCanDraw(DriverPdev& pdev, const PathShape& shape) {
  const auto allows = [&](int limit, int32_t thickness) {
    return pdev.Param(limit) == 0 || thickness <= pdev.Param(limit);
  };
  if (shape.Thickness == 0)
    return allows("LnMaxThick"_param, std::min(shape.Area.Width(), shape.Area.Height()));
  return allows("BoxMaxThickX"_param, shape.Thickness) &&
         allows("BoxMaxThickY"_param, shape.Thickness);
}

bool AddElement(DriverPdev& pdev, const PathShape& shape) {
  BeginJobOutput(pdev);
  pdev.PageState = PageStage::Elements;
  if (shape.Thickness == 0) return AddPageElement(pdev, shape.Area, LineShape{});
  return AddPageElement(pdev, shape.Area, BoxShape{shape.Thickness, shape.Thickness});
}

// Sends the shapes as commands for the printer. Returns false when they must be drawn on the band.
bool Substitute(DriverPdev& pdev, const CLIPOBJ* clip, const std::optional<PathShapes>& shapes) {
  const auto fits = [&](const PathShape& shape) {
    // The printer would move a shape that extends beyond the left or top edge of the page, instead
    // of cutting it off.
    return shape.Area.Left >= 0 && shape.Area.Top >= 0 && IsInside(clip, shape.Area) &&
           PrinterCanDraw(pdev, shape);
  };
  return shapes && std::ranges::all_of(*shapes, fits) &&
         std::ranges::all_of(*shapes, [&](const PathShape& s) { return AddElement(pdev, s); });
}

bool Substitute(DriverPdev& pdev, const CLIPOBJ* clip, const Rect& solid) {
  return solid.Width() > 0 && solid.Height() > 0 && Substitute(pdev, clip, PathShapes{{solid}});
}

// Returns whether white fills are ignored. Applications clear the background of each text, which
// would erase the fields of these printers.
bool IgnoresWhiteFills(DriverPdev& pdev) {
  return HasFieldDataMarkers(pdev) || (pdev.Family() == 248 && !pdev.Param("Switch3"_param));
}

}  // namespace

int32_t DrvLineTo(SURFOBJ* surface, const CLIPOBJ* clip, const BRUSHOBJ* brush, POINTL from,
                  POINTL to, MIX mix) {
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev) return 0;
  if (IsSubstitutable(*pdev, clip, brush, mix) && (from.x == to.x || from.y == to.y)) {
    Rect line = RectOf({from.x, from.y, to.x, to.y});
    ++(from.y == to.y ? line.Bottom : line.Right);
    if (Substitute(*pdev, clip, line)) return 1;
  }
  return EngLineTo(surface, clip, brush, from, to, mix);
}

int32_t DrvStrokePath(SURFOBJ* surface, const PATHOBJ& path, const CLIPOBJ* clip,
                      const XFORMOBJ& transform, const BRUSHOBJ* brush, const LINEATTRS& line,
                      MIX mix) {
  if (IsComplex(clip)) return 0;
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev) return kDrawingError;
  if (IsSubstitutable(*pdev, clip, brush, mix) &&
      Substitute(*pdev, clip, StrokeShapes(path, line, transform)))
    return 1;
  return EngStrokePath(surface, path, clip, transform, brush, line, mix);
}

int32_t DrvFillPath(SURFOBJ* surface, const PATHOBJ& path, const CLIPOBJ* clip,
                    const BRUSHOBJ* brush, MIX mix, FillRule rule) {
  if (IsComplex(clip)) return 0;
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev) return kDrawingError;
  if (IsSubstitutable(*pdev, clip, brush, mix) && Substitute(*pdev, clip, FillShapes(path)))
    return 1;
  return EngFillPath(surface, path, clip, brush, mix, rule);
}

int32_t DrvStrokeAndFillPath(SURFOBJ* surface, const PATHOBJ& path, const CLIPOBJ* clip,
                             const XFORMOBJ& transform, const BRUSHOBJ* stroke,
                             const LINEATTRS& line, const BRUSHOBJ* fill, MIX mix, FillRule rule) {
  if (IsComplex(clip)) return 0;
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev) return kDrawingError;
  const bool fillsBlack = IsSolid(fill, kBlackIndex);
  if (IsSubstitutable(*pdev, clip, stroke, mix) && (fillsBlack || IsSolid(fill, kWhiteIndex)) &&
      FillShapes(path)) {
    auto shapes = StrokeShapes(path, line, transform);
    if (shapes && fillsBlack) std::ranges::copy(Interiors(*shapes), std::back_inserter(*shapes));
    // White fills must still cover what has been drawn on the band.
    if (Substitute(*pdev, clip, shapes))
      return fillsBlack ? 1 : EngFillPath(surface, path, clip, fill, mix, rule);
  }
  return EngStrokeAndFillPath(surface, path, clip, transform, stroke, line, fill, mix, rule);
}

int32_t DrvPaint(SURFOBJ* surface, const CLIPOBJ* clip, const BRUSHOBJ* brush, MIX mix) {
  DriverPdev* const pdev = PdevOf(surface);
  if (!pdev) return kDrawingError;
  if (IsSubstitutable(*pdev, clip, brush, mix)) {
    PathShapes shapes;
    for (const RECTL& rect : clip->Rects) shapes.push_back({RectOf(rect)});
    if (!shapes.empty() && Substitute(*pdev, nullptr, shapes)) return 1;
  }
  return EngPaint(surface, clip, brush, mix);
}

int32_t DrvBitBlt(SURFOBJ* target, const SURFOBJ* source, const CLIPOBJ* clip,
                  const XLATEOBJ* translation, const RECTL& targetRect, POINTL sourceCorner,
                  const BRUSHOBJ* brush, ROP4 rop) {
  DriverPdev* const pdev = PdevOf(target);
  if (!pdev) return kDrawingError;
  if (rop == kPatternCopy && IsSolid(brush, kWhiteIndex) && IgnoresWhiteFills(*pdev)) return 1;

  const bool paintsBlack =
      rop == kBlackness || (rop == kPatternCopy && IsSolid(brush, kBlackIndex));
  if (paintsBlack && !source && IsTrivial(clip) && SubstitutesLines(*pdev) &&
      Substitute(*pdev, nullptr, RectOf(targetRect)))
    return 1;
  if (source && IsTrivial(clip) && sourceCorner == POINTL{} &&
      CombineWithColorBand(*target, *source, translation, targetRect, rop))
    return 1;
  return EngBitBlt(target, source, clip, translation, targetRect, sourceCorner, brush, rop);
}

int32_t DrvCopyBits(SURFOBJ* target, const SURFOBJ* source, const CLIPOBJ* clip,
                    const XLATEOBJ* translation, const RECTL& targetRect, POINTL sourceCorner) {
  return EngCopyBits(target, source, clip, translation, targetRect, sourceCorner);
}

int32_t DrvStretchBlt(SURFOBJ* target, const SURFOBJ* source, const CLIPOBJ* clip,
                      const XLATEOBJ* translation, const RECTL& targetRect, const RECTL& sourceRect,
                      StretchMode mode) {
  DriverPdev* const pdev = PdevOf(target);
  if (!pdev) return kDrawingError;
  return EngStretchBlt(target, source, clip, translation, targetRect, sourceRect,
                       pdev->Param("DitherType"_param) == kNoDither ? mode : HALFTONE);
}

}  // namespace thermdrv
