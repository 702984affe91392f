// Lines and rectangles whose edges run exactly through the given points.
#pragma once

#include "drawing/geometry/rects.h"
#include "orvdrawengr_export.h"

class QPainter;

namespace orv::TZWDeGraphicUtils {

ORVDRAWENGR_EXPORT void Line(QPainter& painter, TPoint p1, TPoint p2);

// Draws the outline of the rectangle. With `fill` its inside is filled with the painter's brush.
ORVDRAWENGR_EXPORT void Rectangle(QPainter& painter, const TRect& r, bool fill);

}  // namespace orv::TZWDeGraphicUtils
