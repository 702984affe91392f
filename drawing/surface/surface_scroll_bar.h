// The scroll bar of a surface. Its thumb is dragged without the page following, and the page moves
// when it is released.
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

  // 0 while the bar is hidden.
  int ScrollPos() const { return Visible() ? Position() : 0; }
  // A page that follows the thumb does not jump back.
  int GetSensitivity() const override {
    return Track() ? -1 : TZWDeControlScrollbar::GetSensitivity();
  }

  const TPropertyTable& Published() const override {
    static const TPropertyTable kTable{"TZWDeScrollbar", {}, &TZWDeControlScrollbar::Published()};
    return kTable;
  }
};

}  // namespace orv
