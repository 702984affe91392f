// What a scroll bar tells the control that it belongs to, and asks of it.
#pragma once

#include "drawing/controls/scroll_bars/scroll_bar_kinds.h"

namespace orv {

class TZWDeCustomControlScrollbar;

// What the mouse does with a bar at the moment.
struct TZWDeScrollbarInteraction {
  TZWDeScrollerHitPart HotPart = TZWDeScrollerHitPart::zwspNone;
  TZWDeScrollerHitPart PressedPart = TZWDeScrollerHitPart::zwspNone;
  bool Active = false;       // the control has the focus or the mouse
  bool ThumbMoving = false;  // the pressed thumb follows the mouse
  int DownPosition = 0;      // where the bar stood when the thumb was pressed
  int ThumbOffset = 0;       // how many pixels the mouse has moved it since
};

class TZWDeScrollbarOwner {
 public:
  using TBar = TZWDeCustomControlScrollbar;

  virtual void ScrollerChanged(TBar& bar) = 0;
  virtual void ScrollerVisibleChanged(TBar& bar) = 0;
  virtual void ScrollerSizeChanged(TBar&) {}
  virtual void ScrollerRangeChanged(TBar&) {}
  // The positions are equal when only the range has changed.
  virtual void ScrollerPositionChanged(TBar& bar, int oldPos, int newPos) = 0;
  // May change the position that the bar is about to take, or refuse it.
  virtual void ScrollerPositionChanging(TBar&, int& /*scrollPos*/, bool& /*canScroll*/) {}
  virtual bool CanScrollToPos(TZWDeScrollbarKind, int& /*pos*/) { return true; }
  // Shows one step of a smooth movement before the next one follows.
  virtual void ShowScrollerStep() {}

  virtual TZWDeScrollbarInteraction ScrollerInteraction(const TBar&) const { return {}; }

 protected:
  ~TZWDeScrollbarOwner() = default;
};

}  // namespace orv
