// Pens for lines whose dashes grow with the zoom.
#pragma once

#include "drawing/styles/shape_pen.h"

namespace orv {

// The shape of a line's ends.
enum class TzelLineShape { zelLshSquared, zelLshRounded, zelLshArrowed };

// The lengths of a style's dashes and gaps in turn, in pixels.
ORVDRAWENGR_EXPORT std::vector<int> CreateZoomedPenStyle(TPenStyle style, double zoom);

ORVDRAWENGR_EXPORT QPen CreateExtendedPen(const TZWDeShapePen& pen, double zoom,
                                          TzelLineShape endShape = TzelLineShape::zelLshSquared);
// As CreateExtendedPen, but always a solid line with square ends.
ORVDRAWENGR_EXPORT QPen CreateExtendedPen2(const TZWDeShapePen& pen, double zoom);

}  // namespace orv
