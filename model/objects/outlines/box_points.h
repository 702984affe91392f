// The points of a box: its corners, clockwise from the top left (0 to 3), then the middles of its
// top, right, bottom and left edge (4 to 7).
#pragma once

#include "drawing/shapes/shape_base.h"
#include "zelobjectsdb_export.h"

namespace orv::box {

inline constexpr int kCornerCount = 4;
inline constexpr int kPointCount = 8;

ZELOBJECTSDB_EXPORT TPointF PointOf(const TRectF& box, int index);
// The box after its point `index` was dragged: the edges on which the point lies have moved. They
// may have passed the opposite edges.
ZELOBJECTSDB_EXPORT TRectF Dragged(TRectF box, int index, TPointF move);

// The box of a shape as it was before that one of its points moved.
ZELOBJECTSDB_EXPORT TRectF BeforeMoveOf(const TZWDeShapeBase& shape, int index);
// Puts the shape's points in their places on the box, in one change and without recording an
// action.
ZELOBJECTSDB_EXPORT void PlacePoints(TZWDeShapeBase& shape, const TRectF& box);
// Adds or removes points at the end, without recording an action.
ZELOBJECTSDB_EXPORT void SetPointCount(TZWDeShapeBase& shape, int count);

// Whether the box, turned about its centre, holds the point.
ZELOBJECTSDB_EXPORT bool Contains(const TRectF& box, double angle, TPointF p);

}  // namespace orv::box
