#include "drawing/editor/guides/rulers.h"

#include "drawing/colors/theme_colors.h"
#include "drawing/geometry/rounding.h"
#include "drawing/painting/painter_state.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {

TZWDeRulers::TZWDeRulers() {
  constexpr int kFontHeight = 11;
  FFont.setPixelSize(kFontHeight);
}

void TZWDeRulers::Changed(bool force) {
  FForced = FForced || force;
  FChangePending = FBatch.IsOpen();
  if (FChangePending) return;
  const bool forced = std::exchange(FForced, false);
  if (OnChange && (forced || FVisible)) OnChange(forced);
}

void TZWDeRulers::EndUpdate() {
  if (FBatch.End() && FChangePending) Changed(false);
}

void TZWDeRulers::Assign(const TZWDeRulers& source) {
  const THold<TZWDeRulers, &TZWDeRulers::BeginUpdate, &TZWDeRulers::EndUpdate> update(*this);
  SetColor(source.FColor);
  SetFont(source.FFont);
  SetFontColor(source.FFontColor);
  SetSize(source.FSize);
  SetGuideColor(source.FGuideColor);
  SetMarkColor(source.FMarkColor);
  SetVisible(source.FVisible);
}

void TZWDeRulers::Paint(QPainter& canvas, const TRect& client, const TRect& page, double zoom) {
  const int thickness = Thickness();
  if (thickness == 0 || FColor == clNone) return;
  TPoint zero = page.TopLeft();
  if (FRulersOrigin == TZWDeRulersOrigin::zwrulOrigCenter)
    zero = zero + TPoint{RoundToEven(page.Width() / 2.0), RoundToEven(page.Height() / 2.0)};
  FHorzRuler.SetOffset(zero.x - thickness);
  FVertRuler.SetOffset(zero.y - thickness);

  FillRect(canvas, {0, 0, client.Right, thickness}, ThemedColor(FColor));
  FillRect(canvas, {0, thickness, thickness, client.Bottom}, ThemedColor(FColor));
  const auto paint = [&](const TZWDeRuler& ruler, const TRect& r) {
    const TPainterState state(canvas);
    canvas.setClipRect(r.ToQt(), Qt::IntersectClip);
    ruler.Paint(canvas, r, zoom);
  };
  paint(FHorzRuler, {FSize, 0, client.Right, FSize});
  paint(FVertRuler, {0, FSize, FSize, client.Bottom});
  FillRect(canvas, {FSize, FSize, client.Right, thickness}, ThemedColor(clWindowFrame));
  FillRect(canvas, {FSize, FSize, thickness, client.Bottom}, ThemedColor(clWindowFrame));
}

const TPropertyTable& TZWDeRulers::Published() const {
  using T = TZWDeRulers;
  static constexpr const char* kModes[] = {"zwrmPixel", "zwrmCm", "zwrmInch"};
  static constexpr const char* kOrigins[] = {"zwrulOrigTopLeft", "zwrulOrigCenter"};
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Color, &T::SetColor>("Color", "TColor"),
      Publish<&T::FontColor, &T::SetFontColor>("FontColor", "TColor"),
      Publish<&T::GuideColor, &T::SetGuideColor>("GuideColor", "TColor"),
      Publish<&T::MarkColor, &T::SetMarkColor>("MarkColor", "TColor"),
      Publish<&T::Mode, &T::SetMode>("Mode", "TZWDeRulerMode", "", kModes),
      Publish<&T::RulersOrigin, &T::SetRulersOrigin>("RulersOrigin", "TZWDeRulersOrigin", "",
                                                     kOrigins),
      Publish<&T::ShowNumbers, &T::SetShowNumbers>("ShowNumbers", "Boolean", "", kBooleanNames),
      Publish<&T::Size, &T::SetSize>("Size", "Word"),
      Publish<&T::Visible, &T::SetVisible>("Visible", "Boolean", "", kBooleanNames),
  };
  static constexpr TPropertyTable kTable{"TZWDeRulers", kProperties};
  return kTable;
}

}  // namespace orv
