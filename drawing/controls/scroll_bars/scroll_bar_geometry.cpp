// The positions of a scroll bar's buttons, track and thumb.
#include "drawing/controls/scroll_bars/scroll_bar.h"
#include "drawing/controls/scroll_bars/scroll_metrics.h"
#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

using enum TZWDeScrollerHitPart;
using enum TZWDeScrollButtonLayout;

constexpr std::array kButtons{zwspLeftButton, zwspRightButton, zwspExtraButton};

// The position of a button: the number of buttons between it and its end of the bar.
struct Slot {
  bool AtEnd;
  int Index;
};

Slot SlotOf(TZWDeScrollerHitPart button, TZWDeScrollButtonLayout layout, bool extraVisible) {
  if (layout == zwdsbLeftTop)
    return button == zwspLeftButton    ? Slot{false, 0}
           : button == zwspRightButton ? Slot{false, 1}
                                       : Slot{true, 0};
  if (button == zwspRightButton) return {true, 0};
  if (button == zwspExtraButton) return {true, 1};
  return layout == zwdsbRightBottom && !extraVisible ? Slot{true, 1} : Slot{false, 0};
}

// Returns length * part / whole, rounded. The 64-bit arguments allow ranges over all integers.
int Share(int length, int64_t part, int64_t whole) {
  return static_cast<int>((length * part + whole / 2) / whole);
}

}  // namespace

int TZWDeCustomControlScrollbar::GetButtonSize(const TRect& bar) const {
  const auto visible = static_cast<int>(std::ranges::count_if(
      kButtons, [&](TZWDeScrollerHitPart button) { return ButtonOf(button).Visible(); }));
  if (bar.IsEmpty() || visible == 0) return 0;
  const int wanted = FButtonSize < 0 ? kScrollMetrics.ButtonLength : FButtonSize;
  const int size = std::min(wanted, Along(bar).Length() / visible);
  return size > 2 ? size : 0;
}

TRect TZWDeCustomControlScrollbar::GetButtonRect(const TRect& bar,
                                                 TZWDeScrollerHitPart button) const {
  if (bar.IsEmpty() || FButtonSize == 0 || !ButtonOf(button).Visible()) return {};
  const int size = GetButtonSize(bar);
  const Slot slot = SlotOf(button, FButtonLayout, FParts.ButtonExtra.Visible());
  const TSpan all = Along(bar);
  const int begin = slot.AtEnd ? all.End - (slot.Index + 1) * size : all.Begin + slot.Index * size;
  return Cut(bar, {begin, begin + size});
}

TRect TZWDeCustomControlScrollbar::GetBackRect(const TRect& bar) const {
  if (bar.IsEmpty() || FButtonSize == 0) return bar;
  TSpan track = Along(bar);
  const int size = GetButtonSize(bar);
  for (const TZWDeScrollerHitPart button : kButtons) {
    if (!ButtonOf(button).Visible()) continue;
    const Slot slot = SlotOf(button, FButtonLayout, FParts.ButtonExtra.Visible());
    const int taken = (slot.Index + 1) * size;
    if (slot.AtEnd) {
      track.End = std::min(track.End, Along(bar).End - taken);
    } else {
      track.Begin = std::max(track.Begin, Along(bar).Begin + taken);
    }
  }
  const TRect back = Cut(bar, track);
  return back.IsEmpty() ? TRect() : back;
}

int TZWDeCustomControlScrollbar::GetDefaultThumbSize(const TRect& bar, int page) const {
  constexpr int kLeast = 3;
  if (bar.IsEmpty()) return 0;
  if (page <= 0) return kScrollMetrics.ThumbLength;
  const auto buttons = std::ranges::count_if(
      kButtons, [&](TZWDeScrollerHitPart button) { return ButtonOf(button).Visible(); });
  const int track = Along(bar).Length() - GetButtonSize(bar) * static_cast<int>(buttons);
  if (track <= 0) return 0;
  const int64_t range = int64_t{FMax} - FMin + 1;
  return std::max({Share(track, std::min<int64_t>(page, range), range),
                   MulDiv(2, kScrollMetrics.ThumbLength, 3), kLeast});
}

int TZWDeCustomControlScrollbar::GetThumbSize(const TRect& bar) const {
  if (!FEnabled || !FParts.Thumb.Visible() || bar.IsEmpty()) return 0;
  const int size = FThumbSize < 0 ? GetDefaultThumbSize(bar, FPageSize) : FThumbSize;
  return size > 2 ? size : 0;
}

int TZWDeCustomControlScrollbar::GetPositionPos(const TRect& track, int pos) const {
  const TSpan all = Along(track);
  const int free = all.Length() - GetThumbSize(track);
  if (pos <= FMin) return all.Begin;
  if (pos >= GetMaximumValue()) return all.Begin + free;
  return all.Begin + Share(free, int64_t{pos} - FMin, int64_t{GetMaximumValue()} - FMin);
}

int TZWDeCustomControlScrollbar::GetThumbOffset(const TRect& bar) const {
  if (bar.IsEmpty() || (FThumbSize <= 0 && FPageSize <= 0)) return 0;
  const int proportional = GetDefaultThumbSize(bar, FPageSize);
  const int difference =
      FThumbSize > 0 ? FThumbSize - proportional : proportional - kScrollMetrics.ThumbLength;
  return std::max(0, RoundToEven(difference / 2.0));
}

TRect TZWDeCustomControlScrollbar::GetThumbRect(const TRect& bar) const {
  const int size = GetThumbSize(bar);
  const int64_t range = int64_t{GetMaximumValue()} - FMin;
  const TRect track = GetBackRect(bar);
  if (size == 0 || range <= 0 || track.IsEmpty()) return {};
  const TSpan all = Along(track);
  if (size >= all.Length()) return track;
  const TZWDeScrollbarInteraction now = Interaction();
  const int position = now.ThumbMoving ? now.DownPosition : FPosition;
  int begin = all.Begin + Share(all.Length() - size, int64_t{position} - FMin, range);
  if (now.ThumbMoving) begin += now.ThumbOffset;
  begin = std::clamp(begin, all.Begin, all.End - size);
  return Cut(track, {begin, begin + size});
}

}  // namespace orv
