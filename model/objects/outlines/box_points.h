// The points of a box: its corners, clockwise from the top left (0 to 3), then the middles of its
// top, right, bottom and left edge (4 to 7).
#pragma once

#include "drawing/shapes/shape_base.h"
#include "zelobjectsdb_export.h"

namespace orv::box {

inline constexpr int kCornerCount = 4;
inline constexpr int kPointCount = 8;

ZELOBJECTSDB_EXPORT TPointF PointOf(const TRectF& box, int index);
// Returns the box after its point `index` was dragged, which moves the edges on which the point
// lies. They may have passed the opposite edges.
ZELOBJECTSDB_EXPORT TRectF Dragged(TRectF box, int index, TPointF move);

// Returns the box of a shape before one of its points was moved.
ZELOBJECTSDB_EXPORT TRectF BeforeMoveOf(const TZWDeShapeBase& shape, int index);
// Moves the shape's points to their positions on the box. This is a single change, and no action is
// recorded.
ZELOBJECTSDB_EXPORT void PlacePoints(TZWDeShapeBase& shape, const TRectF& box);
// Adds or removes points at the end, without recording an action.
ZELOBJECTSDB_EXPORT void SetPointCount(TZWDeShapeBase& shape, int count);

// Returns whether the box, rotated about its centre, contains the point.
ZELOBJECTSDB_EXPORT bool Contains(const TRectF& box, double angle, TPointF p);

}  // namespace orv::box
