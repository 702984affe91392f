// The faces of buttons and thumbs on scroll bars, in the styles that are more than a frame.
// Swap turns the direction of the gradients. Pressed alone is a part that the mouse has left.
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
