#include "drawing/controls/scroll_bars/scroll_bar.h"

#include <chrono>
#include <limits>
#include <thread>

#include "drawing/colors/color_shades.h"
#include "drawing/colors/theme_colors.h"

namespace orv {
namespace {

using enum TZWDeScrollerHitPart;

int Distance(int from, int to) {
  return static_cast<int>(std::min<int64_t>(int64_t{to} - from, std::numeric_limits<int>::max()));
}

TColor Lightened(const TZWDeScrollbarPart& part, TColor color) {
  return part.Blend() ? zwdBlendedColor(color, 24, 24, 24, true) : color;
}

// Returns the colours of zwssOffice2k. This style uses the colours of menus instead of its own.
TColor OfficeXPColor(bool pressed, bool hot) {
  if (pressed) return hot ? zwdGetOfficeXPDownedSelColor() : zwdGetOfficeXPSelColor();
  return hot ? zwdGetOfficeXPSelColor() : zwdGetOfficeXPBtnColor();
}

}  // namespace

TZWDeCustomControlScrollbar::TZWDeCustomControlScrollbar(TZWDeScrollbarOwner& owner,
                                                         TZWDeScrollbarKind kind)
    : FOwner(owner), FKind(kind), FParts([this] { DoChange(); }) {}

void TZWDeCustomControlScrollbar::BeginUpdate() {
  if (!FBatch.Begin()) return;
  FWasVisible = FVisible;
  FUpdatePos = FPosition;
}

void TZWDeCustomControlScrollbar::EndUpdate() {
  if (!FBatch.End()) return;
  // The owner may begin another batch when it is notified of this one.
  const int oldPos = FUpdatePos;
  if (FVisible != FWasVisible) FOwner.ScrollerVisibleChanged(*this);
  DoChange();
  DoRangeChanged();
  DoPositionChanged(oldPos);
}

void TZWDeCustomControlScrollbar::DoChange() {
  if (!InUpdate()) FOwner.ScrollerChanged(*this);
}

void TZWDeCustomControlScrollbar::DoRangeChanged() {
  if (!InUpdate() && !PosChangeLocked()) FOwner.ScrollerRangeChanged(*this);
}

void TZWDeCustomControlScrollbar::DoPositionChanged(int oldPos) {
  if (!InUpdate() && !PosChangeLocked()) FOwner.ScrollerPositionChanged(*this, oldPos, FPosition);
}

void TZWDeCustomControlScrollbar::SetLimits(int min, int max) {
  max = std::max(min, max);
  if (min == FMin && max == FMax) return;
  FMin = min;
  FMax = max;
  const int oldPos = FPosition;
  FPosition = std::clamp(FPosition, FMin, GetMaximumValue());
  DoRangeChanged();
  DoPositionChanged(oldPos);
}

int TZWDeCustomControlScrollbar::GetRange() const {
  return Distance(FMin, GetMaximumValue());
}

int TZWDeCustomControlScrollbar::GetFullRange() const {
  return Distance(FMin, FMax);
}

void TZWDeCustomControlScrollbar::SetRange(int value) {
  value = std::max(value, 0);
  if (value != GetRange()) SetLimits(0, value);
}

int TZWDeCustomControlScrollbar::GetMaximumValue() const {
  if (!FTrimPageSize || FPageSize <= 0) return FMax;
  return static_cast<int>(std::max<int64_t>(FMin, int64_t{FMax} - FPageSize));
}

void TZWDeCustomControlScrollbar::SetPosition(int value) {
  value = std::clamp(value, FMin, GetMaximumValue());
  if (!FOwner.CanScrollToPos(FKind, value)) return;
  bool allow = true;
  if (value != FPosition && !InUpdate() && !PosChangeLocked()) {
    FOwner.ScrollerPositionChanging(*this, value, allow);
    value = std::clamp(value, FMin, GetMaximumValue());
  }
  if (!allow || !FOwner.CanScrollToPos(FKind, value)) return;
  // The owner may have changed the limits in a handler, or asked for a position beyond them.
  value = std::clamp(value, FMin, GetMaximumValue());
  if (value == FPosition) return;
  const int oldPos = std::exchange(FPosition, value);
  DoPositionChanged(oldPos);
}

void TZWDeCustomControlScrollbar::SetTrimPageSize(bool value) {
  FTrimPageSize = value;
  if (FPosition > GetMaximumValue()) SetPosition(GetMaximumValue());
}

void TZWDeCustomControlScrollbar::SetVisible(bool value) {
  if (value == FVisible) return;
  FVisible = value;
  if (!InUpdate()) FOwner.ScrollerVisibleChanged(*this);
}

void TZWDeCustomControlScrollbar::SetButtonSize(int value) {
  constexpr int kLeast = 12;
  value = value < 0 ? -1 : value == 0 ? 0 : std::max(value, kLeast);
  if (value == FButtonSize) return;
  FButtonSize = value;
  if (!InUpdate()) FOwner.ScrollerSizeChanged(*this);
  if (FVisible) DoChange();
}

void TZWDeCustomControlScrollbar::MoveSmoothly(int distance, int steps) {
  using namespace std::chrono;
  constexpr milliseconds kDelay{10};
  auto next = steady_clock::now();
  for (int i = 0; i <= steps; ++i) {
    const int step = i < steps ? distance / steps : distance % steps;
    if (step == 0) continue;
    std::this_thread::sleep_until(next);
    next = steady_clock::now() + kDelay;
    MoveTo(int64_t{FPosition} + step);
    FOwner.ShowScrollerStep();
  }
}

void TZWDeCustomControlScrollbar::Scroll(TZWDeScrollStep step) {
  constexpr int kLineSteps = 4;
  constexpr int kPageSteps = 12;
  const auto move = [&](int distance, int steps) {
    Smooth ? MoveSmoothly(distance, steps) : MoveTo(int64_t{FPosition} + distance);
  };
  switch (step) {
    case TZWDeScrollStep::zwscLineUp:
      return move(-FSmallChange, kLineSteps);
    case TZWDeScrollStep::zwscLineDown:
      return move(FSmallChange, kLineSteps);
    case TZWDeScrollStep::zwscPageUp:
      return move(-FLargeChange, kPageSteps);
    case TZWDeScrollStep::zwscPageDown:
      return move(FLargeChange, kPageSteps);
    case TZWDeScrollStep::zwscTop:
      return SetPosition(FMin);
    case TZWDeScrollStep::zwscBottom:
      return SetPosition(GetMaximumValue());
  }
}

void TZWDeCustomControlScrollbar::Assign(const TZWDeCustomControlScrollbar& source) {
  const TScrollbarUpdate update(*this);
  SetVisible(source.FVisible);
  FParts.Assign(source.FParts);
  SetButtonSize(source.FButtonSize);
  SetEnabled(source.FEnabled);
  SetLargeChange(source.FLargeChange);
  SetLimits(source.FMin, source.FMax);
  SetPageSize(source.FPageSize);
  SetPosition(source.FPosition);
  SetSmallChange(source.FSmallChange);
  SetStyle(source.FStyle);
  SetThumbSize(source.FThumbSize);
  SetTrack(source.FTrack);
}

const TZWDeScrollbarPart& TZWDeCustomControlScrollbar::ButtonOf(TZWDeScrollerHitPart button) const {
  return button == zwspLeftButton    ? FParts.ButtonLeft
         : button == zwspRightButton ? FParts.ButtonRight
                                     : FParts.ButtonExtra;
}

TColor TZWDeCustomControlScrollbar::StateColor(const TZWDeScrollbarPart& part,
                                               TZWDeScrollerHitPart hitPart,
                                               TColor fallback) const {
  const TZWDeScrollbarInteraction now = Interaction();
  TColor color = part.Color();
  if (!FEnabled) {
    color = part.DisabledColor();
  } else if (now.PressedPart == hitPart) {
    color = part.DownColor();
  } else if (now.HotPart == hitPart && now.PressedPart == zwspNone) {
    color = part.HotColor();
  }
  return Lightened(part, ThemedColor(color == clNone ? fallback : color));
}

TColor TZWDeCustomControlScrollbar::GetButtonColor(TZWDeScrollerHitPart button) const {
  if (FStyle != TZWDeScrollbarStyle::zwssOffice2k)
    return StateColor(FParts.ButtonColors, button, clScrollBar);
  const TZWDeScrollbarInteraction now = Interaction();
  const bool pressed = now.PressedPart == button;
  const bool hot = now.HotPart == button && (pressed || now.PressedPart == zwspNone);
  return Lightened(FParts.ButtonColors, OfficeXPColor(pressed, hot));
}

TColor TZWDeCustomControlScrollbar::GetThumbColor() const {
  if (FStyle != TZWDeScrollbarStyle::zwssOffice2k)
    return StateColor(FParts.Thumb, zwspThumb, clScrollBar);
  const TZWDeScrollbarInteraction now = Interaction();
  const bool pressed = now.PressedPart == zwspThumb;
  const bool hot = now.HotPart == zwspThumb && (pressed || now.PressedPart == zwspNone);
  return Lightened(FParts.Thumb, OfficeXPColor(pressed, hot));
}

TColor TZWDeCustomControlScrollbar::GetIconColor(TZWDeScrollerHitPart button) const {
  if (FStyle != TZWDeScrollbarStyle::zwssOffice2k)
    return StateColor(FParts.Icons, button, clWindowText);
  const TZWDeScrollbarInteraction now = Interaction();
  return now.PressedPart == button && now.HotPart == button ? clHighlightText : clBtnText;
}

TColor TZWDeCustomControlScrollbar::GetBackColor() const {
  const TZWDeScrollbarInteraction now = Interaction();
  const TZWDeScrollbarPart& part = FParts.Background;
  const bool hot = IsSpare(now.HotPart) && now.PressedPart == zwspNone;
  if (FStyle == TZWDeScrollbarStyle::zwssOffice2k) {
    if (!IsSpare(now.PressedPart)) return Lightened(part, OfficeXPColor(false, hot));
    return Lightened(
        part, now.HotPart != zwspNone ? zwdGetOfficeXPSelColor() : zwdGetOfficeXPDownedSelColor());
  }
  TColor color = !FEnabled ? part.DisabledColor() : hot ? part.HotColor() : part.Color();
  color = ThemedColor(color == clNone ? clScrollBar : color);
  return part.Blend() ? Lightened(part, zwdGetOfficeXPBtnColorOf(color)) : color;
}

TColor TZWDeCustomControlScrollbar::GetPressedBackColor() const {
  if (FStyle == TZWDeScrollbarStyle::zwssOffice2k) return zwdGetOfficeXPDownedSelColor();
  const TZWDeScrollbarPart& part = FParts.Background;
  const TColor color = ThemedColor(part.DownColor() == clNone ? clScrollBar : part.DownColor());
  return part.Blend() ? Lightened(part, zwdGetOfficeXPBtnColorOf(color)) : color;
}

}  // namespace orv
