// Draws the frames and backgrounds of controls.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

// Draws a frame in two colours: the first on the left and top, the second on the right and bottom.
// The corners are cut by half of `corner`. `rect` shrinks by one pixel on every side, ready for an
// inner frame. Strokes in clNone are drawn only with `force`.
ORVDRAWENGR_EXPORT void zwdFrame3D(QPainter& painter, TRect& rect, TColor topColor,
                                   TColor bottomColor, int width = 1, int corner = 0,
                                   bool force = true);

// Draws `count` concentric elliptic rings in two colours, the first at the top left. `rect` shrinks
// to the area inside them.
ORVDRAWENGR_EXPORT void zwdRoundRect(QPainter& painter, TRect& rect, TColor color1, TColor color2,
                                     int count);

// Fills the area between a rectangle and the same rectangle with rounded corners.
ORVDRAWENGR_EXPORT void zwdFillCorners(QPainter& painter, const TRect& rect, TColor color,
                                       int cornerSize);

// Fills the rectangle with alternating pixels of two colours.
ORVDRAWENGR_EXPORT void zwdFillWithColors(QPainter& painter, const TRect& rect, TColor backColor,
                                          TColor foreColor);

// Draws a dotted outline that contrasts with the pixels below it.
ORVDRAWENGR_EXPORT void zwdDrawFocusRect(QPainter& painter, const TRect& rect, TColor color);

}  // namespace orv
