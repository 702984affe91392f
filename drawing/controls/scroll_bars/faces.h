// Draws the faces of scroll bar buttons and thumbs, for the styles that need more than a frame.
// `swap` reverses the direction of the gradients. `pressed` without `hot` means that the mouse has
// left a pressed part.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/controls/scroll_bars/scroll_bar_kinds.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

ORVDRAWENGR_EXPORT void zwdDrawXPFace(TZWDeScrollbarKind kind, QPainter& painter, const TRect& rect,
                                      TColor faceColor, TColor backColor, bool pressed, bool hot);
ORVDRAWENGR_EXPORT void zwdDrawXPFace2(TZWDeScrollbarKind kind, QPainter& painter,
                                       const TRect& rect, TColor faceColor, TColor backColor,
                                       bool swap, bool pressed, bool hot);
ORVDRAWENGR_EXPORT void zwdDraw3DFace(TZWDeScrollbarKind kind, QPainter& painter, const TRect& rect,
                                      TColor faceColor, bool swap, bool pressed, bool hot);
ORVDRAWENGR_EXPORT void zwdDrawNewFace(TZWDeScrollbarKind kind, QPainter& painter,
                                       const TRect& rect, TColor faceColor, bool swap, bool pressed,
                                       bool hot);
ORVDRAWENGR_EXPORT void zwdDrawSports2Face(QPainter& painter, const TRect& rect, TColor faceColor,
                                           bool hot, bool pressed);
ORVDRAWENGR_EXPORT void zwdDrawOffice12Face(TZWDeScrollbarKind kind, QPainter& painter,
                                            const TRect& rect, TColor faceColor, bool swap,
                                            bool pressed, bool hot, bool framed, bool rounded);

}  // namespace orv
