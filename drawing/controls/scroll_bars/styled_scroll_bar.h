// The scroll bar of the drawing controls, painted in one of sixteen styles.
#pragma once

#include "drawing/controls/scroll_bars/scroll_bar.h"

namespace orv {

class ORVDRAWENGR_EXPORT TZWDeControlScrollbar : public TZWDeCustomControlScrollbar {
 public:
  using TZWDeCustomControlScrollbar::TZWDeCustomControlScrollbar;

  const TPropertyTable& Published() const override;
  void Paint(QPainter& painter, const TRect& bar) override;
};

}  // namespace orv
