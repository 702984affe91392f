// Draws the decoration of a scroll bar's thumb.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/controls/scroll_bars/scroll_bar_kinds.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

// Draws lines in the middle of the thumb, in shades of its colour. Dashes are light unless
// `darkDashes` is set.
void DrawThumbLines(QPainter& painter, const TRect& thumb, bool vertical,
                    TZWDeScrollThumbline lines, TColor color, bool darkDashes);

// Fills `area` with dotted diagonal lines.
void DrawKnurl(QPainter& painter, const TRect& area, bool vertical, TColor color);

}  // namespace orv
