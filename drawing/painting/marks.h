// The marks that show what is selected.
#pragma once

#include "drawing/geometry/rects.h"
#include "drawing/painting/selection_data.h"

namespace orv {

// A round handle. Without an outline colour it is all in the fill colour.
ORVDRAWENGR_EXPORT void DrawPoint(QPainter& canvas, const TRect& r, TColor fill, TColor outline);

// The frame around `box`, in internal units, and handles on its corners.
ORVDRAWENGR_EXPORT void DrawSelectedBox(QPainter& canvas, TRectF box, double x, double y,
                                        double zoom, const TZWDeDragPoint& drag,
                                        const TZWDeSelectionData& data);

}  // namespace orv
