#include "drawing/controls/scrolling/scroll_control.h"

#include "drawing/colors/theme_colors.h"
#include "drawing/controls/scroll_bars/scroll_metrics.h"
#include "drawing/painting/painter_state.h"
#include "drawing/painting/pixel_lines.h"

namespace orv {

using enum TZWDeScrollbarKind;
using enum TZWDeScrollerHitPart;

TZWDeCustomScrollControl::TZWDeCustomScrollControl(QWidget* parent, TScrollbarMaker newScrollbar)
    : TZWDeCustomSizableControl(parent),
      FScrollbarHorz(newScrollbar(*this, zwdskHorizontal)),
      FScrollbarVert(newScrollbar(*this, zwdskVertical)),
      FScrollbars(*FScrollbarHorz, *FScrollbarVert, [this] { FrameChanged(); }) {
  FRepeatTimer.callOnTimeout([this] { Repeat(); });
}

int TZWDeCustomScrollControl::ScrollbarThickness() const {
  return FScrollbars.Height() < 0 ? kScrollMetrics.Thickness : FScrollbars.Height();
}

QMargins TZWDeCustomScrollControl::FrameMargins() const {
  const int right = FScrollbarVert->Visible() ? ScrollbarThickness() : 0;
  const int bottom = FScrollbarHorz->Visible() ? ScrollbarThickness() : 0;
  return TZWDeCustomSizableControl::FrameMargins() + QMargins(0, 0, right, bottom);
}

TRect TZWDeCustomScrollControl::GetScrollbarRect(TZWDeScrollbarKind kind) const {
  if (!Scrollbar(kind).Visible()) return {};
  const TRect client = ClientBounds();
  const int thickness = ScrollbarThickness();
  const TRect bar = kind == zwdskHorizontal
                        ? TRect(client.Left, client.Bottom, client.Right, client.Bottom + thickness)
                        : TRect(client.Right, client.Top, client.Right + thickness, client.Bottom);
  return bar.Intersected({0, 0, width(), height()});
}

void TZWDeCustomScrollControl::RedrawScrollbars() {
  update(BarRect(*FScrollbarHorz).ToQt());
  update(BarRect(*FScrollbarVert).ToQt());
}

void TZWDeCustomScrollControl::PaintFrame(QPainter& painter) {
  TZWDeCustomSizableControl::PaintFrame(painter);
  for (const auto* const bar : {&FScrollbarHorz, &FScrollbarVert}) {
    const TRect rect = BarRect(**bar);
    if (rect.IsEmpty()) continue;
    const TPainterState state(painter);
    painter.setClipRect(rect.ToQt(), Qt::IntersectClip);
    (*bar)->Paint(painter, rect);
  }
  if (!FScrollbarHorz->Visible() || !FScrollbarVert->Visible()) return;
  const TPoint corner = ClientBounds().BottomRight();
  const int size = ScrollbarThickness();
  FillRect(painter, {corner.x, corner.y, corner.x + size, corner.y + size},
           ThemedColor(GetBackgroundColor()));
}

TZWDeScrollInfo TZWDeCustomScrollControl::GetScrollbarInfo(TZWDeScrollbarKind kind) const {
  TZWDeCustomControlScrollbar& bar = Scrollbar(kind);
  return {.Min = bar.Min(),
          .Max = bar.Max(),
          .Page = bar.PageSize(),
          .Pos = bar.Position(),
          .Range = bar.GetFullRange(),
          .ButtonSize = bar.ButtonSize(),
          .ThumbSize = bar.ThumbSize(),
          .LargeChange = bar.LargeChange(),
          .SmallChange = bar.SmallChange(),
          .Visible = bar.Visible(),
          .Enabled = bar.Enabled(),
          .Smooth = bar.Smooth,
          .LeftButtonEnabled = bar.ButtonLeft().Enabled(),
          .LeftButtonVisible = bar.ButtonLeft().Visible(),
          .RightButtonEnabled = bar.ButtonRight().Enabled(),
          .RightButtonVisible = bar.ButtonRight().Visible(),
          .Tracking = bar.Track(),
          .ThumbEnabled = bar.Thumb().Enabled(),
          .ThumbVisible = bar.Thumb().Visible(),
          .TrimPageSize = bar.TrimPageSize()};
}

void TZWDeCustomScrollControl::SetScrollbarInfo(TZWDeScrollbarKind kind,
                                                const TZWDeScrollInfo& info) {
  TZWDeScrollInfo same = GetScrollbarInfo(kind);
  same.Range = info.Range;
  same.Smooth = info.Smooth;
  if (info == same) return;
  TZWDeCustomControlScrollbar& bar = Scrollbar(kind);
  const TScrollbarUpdate update(bar);
  bar.SetLimits(info.Min, info.Max);
  bar.SetPageSize(info.Page);
  // This has to be set before the position, whose maximum depends on it.
  bar.SetTrimPageSize(info.TrimPageSize);
  bar.SetPosition(info.Pos);
  bar.SetButtonSize(info.ButtonSize);
  bar.SetThumbSize(info.ThumbSize);
  bar.SetLargeChange(info.LargeChange);
  bar.SetSmallChange(info.SmallChange);
  bar.SetVisible(info.Visible);
  bar.SetEnabled(info.Enabled);
  bar.Smooth = info.Smooth;
  bar.ButtonLeft().SetEnabled(info.LeftButtonEnabled);
  bar.ButtonLeft().SetVisible(info.LeftButtonVisible);
  bar.ButtonRight().SetEnabled(info.RightButtonEnabled);
  bar.ButtonRight().SetVisible(info.RightButtonVisible);
  bar.SetTrack(info.Tracking);
  bar.Thumb().SetEnabled(info.ThumbEnabled);
  bar.Thumb().SetVisible(info.ThumbVisible);
}

void TZWDeCustomScrollControl::Scroll(TZWDeScrollbarKind kind, TZWDeScrollStep step) {
  if (Scrollbar(kind).Visible()) Scrollbar(kind).Scroll(step);
}

int TZWDeCustomScrollControl::GetPositionAtPos(TZWDeScrollbarKind kind, TPoint p,
                                               bool extend) const {
  const TZWDeCustomControlScrollbar& bar = Scrollbar(kind);
  const int range = bar.GetRange();
  if (range == 0) return bar.Min();
  const TRect rect = GetScrollbarRect(kind);
  const TRect track = bar.GetBackRect(rect);
  if (track.IsEmpty()) return bar.Position();
  if (!extend && (!track.Contains(p) || bar.GetThumbRect(rect).Contains(p))) return bar.Position();
  const auto along = bar.Along(track);
  const int place = (bar.IsVertical() ? p.y : p.x) - along.Begin;
  if (place < 0) return bar.Min();
  if (place >= along.Length()) return bar.GetMaximumValue();
  // The track is divided into as many slots as there are steps from the first position to the last.
  // Each slot begins at a rounded pixel.
  if (range == 1) return 2 * place < along.Length() ? bar.Min() : bar.GetMaximumValue();
  return bar.Min() +
         static_cast<int>(((2 * int64_t{place} + 1) * range - 1) / (2 * int64_t{along.Length()}));
}

void TZWDeCustomScrollControl::ScrollerChanged(TBar&) {
  RedrawScrollbars();
}

void TZWDeCustomScrollControl::ScrollerVisibleChanged(TBar& bar) {
  if (FDownTest.Bar == &bar) StopTracking();
  FrameChanged();
}

void TZWDeCustomScrollControl::ScrollerPositionChanging(TBar& bar, int& scrollPos,
                                                        bool& canScroll) {
  DoScrollerPositionChanging(bar.Kind(), bar.Position(), scrollPos, canScroll);
  if (OnScroll) OnScroll(bar.Kind(), bar.Position(), scrollPos, canScroll);
}

void TZWDeCustomScrollControl::ScrollerPositionChanged(TBar& bar, int oldPos, int newPos) {
  RedrawScrollbars();
  DoScrollerPositionChanged(bar.Kind(), oldPos, newPos);
  if (OnScrollChangeEvent) OnScrollChangeEvent(bar.Kind());
}

void TZWDeCustomScrollControl::Assign(const TZWDeCustomControl& source) {
  TZWDeCustomSizableControl::Assign(source);
  const auto* const scrolling = dynamic_cast<const TZWDeCustomScrollControl*>(&source);
  if (scrolling && scrolling != this) FScrollbars.Assign(scrolling->FScrollbars);
}

const TPropertyTable& TZWDeCustomScrollControl::Published() const {
  using T = TZWDeCustomScrollControl;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::Scrollbars>("Scrollbars", "TZWDeControlScrollbars"),
  };
  static const TPropertyTable kTable{"TZWDeCustomScrollControl", kProperties,
                                     &TZWDeCustomSizableControl::Published()};
  return kTable;
}

}  // namespace orv
