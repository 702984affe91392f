// The scroll bar of a surface. The page scrolls only when the dragged thumb is released.
#pragma once

#include "drawing/controls/scroll_bars/styled_scroll_bar.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeScrollbar : public TZWDeControlScrollbar {
 public:
  TZWDeScrollbar(TZWDeScrollbarOwner& owner, TZWDeScrollbarKind kind)
      : TZWDeControlScrollbar(owner, kind) {
    SetSensitivity(120);
    SetTrack(false);
  }

  // The position of the thumb, 0 while the bar is hidden.
  int ScrollPos() const { return Visible() ? Position() : 0; }
  // With Track, the page follows the thumb, so it must not jump back when the mouse leaves the bar.
  int GetSensitivity() const override {
    return Track() ? -1 : TZWDeControlScrollbar::GetSensitivity();
  }

  const TPropertyTable& Published() const override {
    static const TPropertyTable kTable{"TZWDeScrollbar", {}, &TZWDeControlScrollbar::Published()};
    return kTable;
  }
};

}  // namespace orv
