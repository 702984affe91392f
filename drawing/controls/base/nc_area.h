// The parts of a control's frame, as hit tests return them.
#pragma once

namespace orv {

// On a vertical scroll bar, "left" means top and "right" means bottom. The value of each part
// of the vertical bar is that of the horizontal bar's part plus 7.
enum class TZWDeNCArea {
  zwncNone = 1280,  // the client area, or beside the control
  zwncBorder = 1281,
  zwncBorderWidth = 1282,
  zwncStatusbar = 1284,
  zwncSizeGrip = 1285,
  zwncHorzScrollbar = 1286,
  zwncHorzExtraButton,
  zwncHorzLeftButton,
  zwncHorzRightButton,
  zwncHorzThumb,
  zwncHorzLeftSpare,
  zwncHorzRightSpare,
  zwncVertScrollbar,
  zwncVertExtraButton,
  zwncVertLeftButton,
  zwncVertRightButton,
  zwncVertThumb,
  zwncVertLeftSpare,
  zwncVertRightSpare
};

}  // namespace orv
