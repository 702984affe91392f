// Frames and fills from which the faces of controls are put together.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

// A frame of two colours: the first on the left and top, the second on the right and bottom. The
// corners are cut by half of `corner`. Then `rect` is one pixel smaller on every side, ready for a
// frame inside. A stroke in clNone is left out unless it is forced.
ORVDRAWENGR_EXPORT void zwdFrame3D(QPainter& painter, TRect& rect, TColor topColor,
                                   TColor bottomColor, int width = 1, int corner = 0,
                                   bool force = true);

// `count` rings of two colours, one in the other, the first at the top left. Then `rect` is what
// they leave.
ORVDRAWENGR_EXPORT void zwdRoundRect(QPainter& painter, TRect& rect, TColor color1, TColor color2,
                                     int count);

// What a rectangle with rounded corners leaves of the whole one.
ORVDRAWENGR_EXPORT void zwdFillCorners(QPainter& painter, const TRect& rect, TColor color,
                                       int cornerSize);

// Pixels of the two colours in turn.
ORVDRAWENGR_EXPORT void zwdFillWithColors(QPainter& painter, const TRect& rect, TColor backColor,
                                          TColor foreColor);

// Every second pixel of the outline, in a colour that stands out from what is there.
ORVDRAWENGR_EXPORT void zwdDrawFocusRect(QPainter& painter, const TRect& rect, TColor color);

}  // namespace orv
