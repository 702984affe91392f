// Small pointed glyphs: the thumbs of sliders and the arrows of buttons.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

enum class TZWDeThumbStyle {
  zwtsArrow,
  zwtsExArrow,
  zwtsMac,
  zwtsMetal,
  zwtsNew,
  zwtsPS,
  zwtsPSNew,
  zwtsWindows
};

// The names tell the direction in which the glyph's body extends from its tip, so a "down" slider
// points upwards. Nothing is drawn when the width or the height is 0.
using TSliderProc = void(QPainter& painter, TPoint tip, int width, int height,
                         TZWDeThumbStyle style, bool focused, TColor frameColor, TColor faceColor);
ORVDRAWENGR_EXPORT TSliderProc zwdDrawDownSlider;
ORVDRAWENGR_EXPORT TSliderProc zwdDrawUpSlider;
ORVDRAWENGR_EXPORT TSliderProc zwdDrawLeftSlider;
ORVDRAWENGR_EXPORT TSliderProc zwdDrawRightSlider;

}  // namespace orv
