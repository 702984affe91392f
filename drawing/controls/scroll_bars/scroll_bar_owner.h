// The interface of a control to its scroll bars.
#pragma once

#include "drawing/controls/scroll_bars/scroll_bar_kinds.h"

namespace orv {

class TZWDeCustomControlScrollbar;

// What the mouse is currently doing on a scroll bar.
struct TZWDeScrollbarInteraction {
  TZWDeScrollerHitPart HotPart = TZWDeScrollerHitPart::zwspNone;
  TZWDeScrollerHitPart PressedPart = TZWDeScrollerHitPart::zwspNone;
  bool Active = false;       // the control has the focus or the mouse
  bool ThumbMoving = false;  // the pressed thumb follows the mouse
  int DownPosition = 0;      // the position when the thumb was pressed
  int ThumbOffset = 0;       // how many pixels the thumb was dragged since it was pressed
};

class TZWDeScrollbarOwner {
 public:
  using TBar = TZWDeCustomControlScrollbar;

  virtual void ScrollerChanged(TBar& bar) = 0;
  virtual void ScrollerVisibleChanged(TBar& bar) = 0;
  virtual void ScrollerSizeChanged(TBar&) {}
  virtual void ScrollerRangeChanged(TBar&) {}
  // Called when the position or the range has changed. The positions are equal when only the range
  // has.
  virtual void ScrollerPositionChanged(TBar& bar, int oldPos, int newPos) = 0;
  // Called before the position changes. The owner may adjust the new one, or refuse it.
  virtual void ScrollerPositionChanging(TBar&, int& /*scrollPos*/, bool& /*canScroll*/) {}
  virtual bool CanScrollToPos(TZWDeScrollbarKind, int& /*pos*/) { return true; }
  // Repaints the control after each step of a smooth movement.
  virtual void ShowScrollerStep() {}

  virtual TZWDeScrollbarInteraction ScrollerInteraction(const TBar&) const { return {}; }

 protected:
  ~TZWDeScrollbarOwner() = default;
};

}  // namespace orv
