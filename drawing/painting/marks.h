// Draws the handles and frames that mark a selected shape.
#pragma once

#include "drawing/geometry/rects.h"
#include "drawing/painting/selection_data.h"

namespace orv {

// Draws a round handle. With clNone as the outline colour, the outline has the fill colour.
ORVDRAWENGR_EXPORT void DrawPoint(QPainter& canvas, const TRect& r, TColor fill, TColor outline);

// Draws a frame around `box`, which is in internal units, and handles on its corners.
ORVDRAWENGR_EXPORT void DrawSelectedBox(QPainter& canvas, TRectF box, double x, double y,
                                        double zoom, const TZWDeDragPoint& drag,
                                        const TZWDeSelectionData& data);

}  // namespace orv
