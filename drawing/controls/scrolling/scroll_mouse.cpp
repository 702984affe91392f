// The mouse handling of a control's scroll bars.
#include <QGuiApplication>
#include <QStyleHints>

#include "drawing/controls/scroll_bars/scroll_metrics.h"
#include "drawing/controls/scrolling/scroll_control.h"
#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

using enum TZWDeScrollerHitPart;

// Returns whether the part scrolls towards the start. The extra button does the same as the left
// one.
bool IsTowardsStart(TZWDeScrollerHitPart part) {
  return part == zwspLeftSpare || part == zwspLeftButton || part == zwspExtraButton;
}

TZWDeScrollerHitPart PartAt(const TZWDeCustomControlScrollbar& bar, const TRect& rect, TPoint p) {
  for (const auto button : {zwspLeftButton, zwspRightButton, zwspExtraButton}) {
    if (bar.GetButtonRect(rect, button).Contains(p)) return button;
  }
  const TRect thumb = bar.GetThumbRect(rect);
  if (thumb.IsEmpty() || !bar.GetBackRect(rect).Contains(p)) return zwspNone;
  if (thumb.Contains(p)) return zwspThumb;
  const bool before = bar.IsVertical() ? p.y < thumb.Top : p.x < thumb.Left;
  return before ? zwspLeftSpare : zwspRightSpare;
}

}  // namespace

TZWDeCustomScrollControl::THittest TZWDeCustomScrollControl::HittestAt(TPoint p) const {
  for (const auto& bar : {std::ref(FScrollbarHorz), std::ref(FScrollbarVert)}) {
    TZWDeCustomControlScrollbar& tested = *bar.get();
    const TRect rect = BarRect(tested);
    if (!rect.Contains(p)) continue;
    const TZWDeScrollerHitPart part = PartAt(tested, rect, p);
    const bool isButton =
        part == zwspLeftButton || part == zwspRightButton || part == zwspExtraButton;
    return {&tested, part,
            isEnabled() && tested.Enabled() && (!isButton || tested.ButtonOf(part).Enabled())};
  }
  return {};
}

TZWDeNCArea TZWDeCustomScrollControl::GetInheritedNCArea(TPoint p) const {
  const TZWDeNCArea area = TZWDeCustomSizableControl::GetInheritedNCArea(p);
  const THittest test = HittestAt(p);
  if (area != TZWDeNCArea::zwncNone || !test.Bar) return area;
  const auto partArea = [&] {
    using enum TZWDeNCArea;
    switch (test.Part) {
      case zwspNone:
        return zwncHorzScrollbar;
      case zwspExtraButton:
        return zwncHorzExtraButton;
      case zwspLeftButton:
        return zwncHorzLeftButton;
      case zwspRightButton:
        return zwncHorzRightButton;
      case zwspThumb:
        return zwncHorzThumb;
      case zwspLeftSpare:
        return zwncHorzLeftSpare;
      case zwspRightSpare:
        return zwncHorzRightSpare;
    }
    return zwncNone;
  };
  constexpr int kToVertical = 7;
  return static_cast<TZWDeNCArea>(static_cast<int>(partArea()) +
                                  (test.Bar->IsVertical() ? kToVertical : 0));
}

TZWDeScrollbarInteraction TZWDeCustomScrollControl::ScrollerInteraction(const TBar& bar) const {
  TZWDeScrollbarInteraction now;
  now.Active = hasFocus() || MouseInControl();
  if (FHotTest.Bar == &bar && (!FDownTest.Bar || FDownTest.Bar == &bar))
    now.HotPart = FHotTest.Part;
  if (FDownTest.Bar != &bar) return now;
  now.PressedPart = FDownTest.Part;
  now.ThumbMoving = FMovingThumb && FDownTest.Part == zwspThumb && isEnabled();
  now.DownPosition = FDownPosition;
  now.ThumbOffset = DragDistance();
  return now;
}

int TZWDeCustomScrollControl::DragDistance() const {
  const TPoint way = FMovePoint - FDownPoint;
  return FDownTest.Bar && FDownTest.Bar->IsVertical() ? way.y : way.x;
}

int TZWDeCustomScrollControl::DragIncrement() const {
  const TBar& bar = *FDownTest.Bar;
  const TRect rect = BarRect(bar);
  const int free =
      bar.Along(bar.GetBackRect(rect)).Length() - bar.Along(bar.GetThumbRect(rect)).Length();
  const int distance = DragDistance();
  if (free <= 0 || distance == 0) return 0;
  const int way = std::min(std::abs(distance), free);
  const int increment = MulDiv(bar.GetRange(), way, free);
  return distance < 0 ? -increment : increment;
}

void TZWDeCustomScrollControl::NCMouseDown(Qt::MouseButton button, TPoint p) {
  StopTracking();
  TZWDeCustomSizableControl::NCMouseDown(button, p);
  FDownPoint = FMovePoint = p;
  FHotTest = HittestAt(p);
  if (button == Qt::LeftButton && FHotTest.Bar) {
    FDownTest = FHotTest;
    FDownPosition = FDownTest.Bar->Position();
    FMovingThumb = true;
    if (CanRepeat()) {
      FRepeatTimer.start(kScrollMetrics.RepeatDelay);
      ScrollOnce();
    }
  }
  RedrawScrollbars();
}

void TZWDeCustomScrollControl::NCMouseMove(TPoint p) {
  TZWDeCustomSizableControl::NCMouseMove(p);
  const THittest wasHot = std::exchange(FHotTest, HittestAt(p));
  if (FDownTest.Bar && FDownTest.Part == zwspThumb && FDownTest.Enabled) {
    DragThumb(p);
  } else {
    FMovePoint = p;
  }
  if (FHotTest != wasHot) RedrawScrollbars();
}

bool TZWDeCustomScrollControl::IsBesideBar(TPoint p) const {
  const TBar& bar = *FDownTest.Bar;
  const TRect rect = BarRect(bar);
  const int distance = bar.IsVertical() ? std::max(rect.Left - p.x, p.x - rect.Right)
                                        : std::max(rect.Top - p.y, p.y - rect.Bottom);
  return bar.GetSensitivity() >= 0 && distance > bar.GetSensitivity();
}

void TZWDeCustomScrollControl::DragThumb(TPoint p) {
  TBar& bar = *FDownTest.Bar;
  // When the mouse is far from the bar, the thumb returns to where the drag began.
  FMovingThumb = !IsBesideBar(p);
  FMovePoint = FMovingThumb ? p : FDownPoint;
  if (bar.Track()) bar.MoveTo(int64_t{FDownPosition} + DragIncrement());
  RedrawScrollbars();
}

void TZWDeCustomScrollControl::NCMouseUp(Qt::MouseButton button, TPoint p) {
  TZWDeCustomSizableControl::NCMouseUp(button, p);
  TBar* const dragged = FDownTest.Part == zwspThumb && FDownTest.Enabled ? FDownTest.Bar : nullptr;
  const int64_t target = dragged ? int64_t{FDownPosition} + DragIncrement() : 0;
  StopTracking();
  FHotTest = HittestAt(p);
  if (dragged) dragged->MoveTo(target);
  RedrawScrollbars();
}

void TZWDeCustomScrollControl::NCMouseLeave() {
  FHotTest = {};
  RedrawScrollbars();
}

void TZWDeCustomScrollControl::StopTracking() {
  TZWDeCustomSizableControl::StopTracking();
  FRepeatTimer.stop();
  FMovingThumb = false;
  if (std::exchange(FDownTest, {}).Bar) RedrawScrollbars();
}

bool TZWDeCustomScrollControl::CanRepeat() const {
  const TBar* const bar = FDownTest.Bar;
  if (!bar || FHotTest != FDownTest || !FDownTest.Enabled) return false;
  if (FDownTest.Part == zwspNone || FDownTest.Part == zwspThumb) return false;
  return IsTowardsStart(FDownTest.Part) ? bar->Position() > bar->Min()
                                        : bar->Position() < bar->GetMaximumValue();
}

void TZWDeCustomScrollControl::ScrollOnce() {
  TBar& bar = *FDownTest.Bar;
  const int step = IsSpare(FDownTest.Part) ? bar.LargeChange() : bar.SmallChange();
  const bool towardsStart = IsTowardsStart(FDownTest.Part);
  bar.MoveTo(int64_t{bar.Position()} + (towardsStart ? -step : step));
  if (bar.Position() == (towardsStart ? bar.Min() : bar.GetMaximumValue())) FRepeatTimer.stop();
}

void TZWDeCustomScrollControl::Repeat() {
  // The thumb may have moved under the mouse.
  FHotTest = HittestAt(FMovePoint);
  if (!CanRepeat()) return;
  const int perSecond = QGuiApplication::styleHints()->keyboardAutoRepeatRate();
  FRepeatTimer.setInterval(1000 / std::max(perSecond, 1));
  ScrollOnce();
}

}  // namespace orv
