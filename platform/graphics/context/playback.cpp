#include "platform/graphics/context/playback.h"

#include "platform/graphics/context/realized_brush.h"
#include "platform/graphics/raster/color_source.h"

namespace platform {
namespace {

constexpr ROP4 kPatternCopy = 0xF0F0;

// Returns the operation that combines a source in the same way as `mix` combines a pen.
constexpr ROP4 SourceOperation(Rop2 mix) {
  return ROP4(mix - R2_BLACK) * 0x1111;
}

CLIPOBJ ClipOf(const Region& region, const RECTL& bounds) {
  const bool isRect = region.Rects().size() == 1;
  return {!isRect                            ? DC_COMPLEX
          : region.Bounds().Contains(bounds) ? DC_TRIVIAL
                                             : DC_RECT,
          region.Bounds(), region.Rects()};
}

bool IsCosmeticLine(const Stroke& stroke) {
  const PATHOBJ& path = stroke.Area.Path;
  const LINEATTRS& line = stroke.Outline.Line;
  return !(line.fl & LA_GEOMETRIC) && line.pstyle.empty() && path.Runs().size() == 1 &&
         path.Points().size() == 2;
}

class Player {
 public:
  Player(const Device& device, const DrawingCall& call)
      : FDevice(device), FCall(call), FClip(ClipOf(*call.Clip, call.Bounds)) {}

  bool operator()(const RectFill& fill) const {
    const RealizedBrush brush(FDevice, fill.Fill);
    if (FClip.iDComplexity == DC_TRIVIAL && fill.Fill.Mix == R2_COPYPEN) {
      return Draw(HOOK_BITBLT, INDEX_DrvBitBlt, EngBitBlt, nullptr, &FClip, nullptr, fill.Rect,
                  POINTL{}, brush.Get(), kPatternCopy);
    }
    const Region visible = FCall.Clip->Intersected(fill.Rect);
    const CLIPOBJ area = ClipOf(visible, FDevice.Page());
    return visible.Rects().empty() ||
           Draw(HOOK_PAINT, INDEX_DrvPaint, EngPaint, &area, brush.Get(), MixOf(fill.Fill.Mix));
  }

  bool operator()(const PathFill& fill) const {
    const RealizedBrush brush(FDevice, fill.Fill);
    return Draw(HOOK_FILLPATH, INDEX_DrvFillPath, EngFillPath, fill.Area.Path, &FClip, brush.Get(),
                MixOf(fill.Fill.Mix), fill.Area.Rule);
  }

  bool operator()(const Stroke& stroke) const {
    const Pen& pen = stroke.Outline;
    const PATHOBJ& path = stroke.Area.Path;
    const RealizedBrush ink(FDevice, pen.Ink);
    const MIX mix = MixOf(pen.Ink.Mix);
    if (stroke.Fill) {
      const RealizedBrush fill(FDevice, *stroke.Fill);
      return Draw(HOOK_STROKEANDFILLPATH, INDEX_DrvStrokeAndFillPath, EngStrokeAndFillPath, path,
                  &FClip, pen.Transform, ink.Get(), pen.Line, fill.Get(), mix, stroke.Area.Rule);
    }
    if (IsCosmeticLine(stroke)) {
      const auto dot = [](POINTFIX p) { return POINTL{p.x >> kFixShift, p.y >> kFixShift}; };
      return Draw(HOOK_LINETO, INDEX_DrvLineTo, EngLineTo, &FClip, ink.Get(), dot(path.Points()[0]),
                  dot(path.Points()[1]), mix);
    }
    return Draw(HOOK_STROKEPATH, INDEX_DrvStrokePath, EngStrokePath, path, &FClip, pen.Transform,
                ink.Get(), pen.Line, mix);
  }

  bool operator()(const PictureCopy& copy) const {
    const PictureSurface source(copy.Source);
    if (copy.Mix != R2_COPYPEN) return Mix(copy, source);
    if (copy.Source.IsBilevel &&
        copy.Source.Size == SIZEL{copy.Target.Width(), copy.Target.Height()} &&
        std::ranges::all_of(copy.Source.BilevelColors, [&](COLORREF color) {
          return FDevice.Palette().Find(color).has_value();
        })) {
      return Draw(HOOK_COPYBITS, INDEX_DrvCopyBits, EngCopyBits, &source.Surface, &FClip,
                  &source.Translation, copy.Target, POINTL{});
    }
    // The mode requests no halftoning. A driver whose settings want it calls the engine with
    // HALFTONE.
    return Draw(HOOK_STRETCHBLT, INDEX_DrvStretchBlt, EngStretchBlt, &source.Surface, &FClip,
                &source.Translation, copy.Target, BoundsOf(source.Surface), COLORONCOLOR);
  }

  bool operator()(const TextOutput& text) const {
    const RealizedBrush ink(FDevice, {.Color = text.Content.Color});
    const STROBJ string{SO_FLAG_DEFAULT_PLACEMENT, text.Run.Glyphs, text.Content.Characters,
                        &text.Content.Outlines};
    return Draw(HOOK_TEXTOUT, INDEX_DrvTextOut, EngTextOut, string, text.Run.Font, &FClip,
                ink.Get(), MixOf(R2_COPYPEN));
  }

 private:
  template <typename Signature, typename... Arguments>
  bool Draw(SurfaceHook hook, EntryIndex<Signature> index, std::type_identity_t<Signature>* own,
            const Arguments&... arguments) const {
    Bitmap& band = FDevice.Band();
    Signature* const hooked = (band.Hooks & hook) && !FCall.StaysOnBand ? FDevice[index] : nullptr;
    const int32_t answer = hooked ? hooked(&band, arguments...) : 0;
    return (answer != 0 ? answer : own(&band, arguments...)) > 0;
  }

  // Draws a picture with a mix mode. This only works without stretching, so the visible part is
  // stretched first.
  bool Mix(const PictureCopy& copy, const PictureSurface& source) const {
    const RECTL visible = copy.Target.Intersected(FClip.rclBounds);
    const StretchedBitmap stretched(source.Surface, source.Translation.pulXlate,
                                    BoundsOf(source.Surface), copy.Target, false);
    const size_t width = visible.Width();
    std::vector<Argb> pixels(width * visible.Height());
    for (int y = 0; y < visible.Height(); ++y)
      stretched.ReadRow(visible.left, visible.top + y, std::span(pixels).subspan(y * width, width));
    const SURFOBJ part = SurfaceOver(reinterpret_cast<const uint8_t*>(pixels.data()),
                                     {visible.Width(), visible.Height()}, BMF_32BPP);
    const XLATEOBJ none;
    return Draw(HOOK_BITBLT, INDEX_DrvBitBlt, EngBitBlt, &part, &FClip, &none, visible, POINTL{},
                nullptr, SourceOperation(copy.Mix));
  }

  const Device& FDevice;
  const DrawingCall& FCall;
  const CLIPOBJ FClip;
};

}  // namespace

bool Play(const Device& device, const DrawingCall& call) {
  return std::visit(Player(device, call), call.What);
}

}  // namespace platform
