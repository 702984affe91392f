// Draws the borders of controls: as bevels, in shades of one colour, or as edges, in the system's
// colours. A flat border has the given colour in both forms.
//
// Nothing is drawn for an empty rectangle or without any edge. With `clearCorners`, the outermost
// pixels of rounded corners get `backColor`, unless that is clNone.
#pragma once

#include "drawing/colors/color.h"
#include "drawing/controls/borders/border_kinds.h"
#include "drawing/geometry/rects.h"

class QPainter;

namespace orv {

ORVDRAWENGR_EXPORT void zwdDrawBevel(QPainter& painter, const TRect& rect, TColor color,
                                     TColor backColor, bool clearCorners, TZWDeBorder border,
                                     TZWDeBorderEdges edges = kAllEdges);

// Borders from zwdcb3DRaised to zwdcbEtched are drawn on all four sides, whatever `edges` contains.
ORVDRAWENGR_EXPORT void zwdDrawEdge(QPainter& painter, const TRect& rect, TColor color,
                                    TColor backColor, bool clearCorners, TZWDeBorder border,
                                    TZWDeBorderEdges edges = kAllEdges);

}  // namespace orv
