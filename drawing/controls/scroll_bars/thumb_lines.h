// What decorates the thumb of a scroll bar.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/controls/scroll_bars/scroll_bar_kinds.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

// In the middle of the thumb, in the shades of its colour. Dashes are light unless darkDashes is
// on.
void DrawThumbLines(QPainter& painter, const TRect& thumb, bool vertical,
                    TZWDeScrollThumbline lines, TColor color, bool darkDashes);

// Dotted diagonals all over `area`.
void DrawKnurl(QPainter& painter, const TRect& area, bool vertical, TColor color);

}  // namespace orv
