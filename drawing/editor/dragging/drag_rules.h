// Where a drag ends up: on the grid, in steps of the mouse, along an axis or in proportion. Lengths
// are internal units.
#pragma once

#include "drawing/shapes/shape_base.h"

namespace orv {

// What brings a coordinate onto the nearest line of a grid, which lies on a whole unit. The spacing
// is in millimetres; one of less than two units does not snap.
float SnapOffset(float value, float spacing);

// One step of the arrow keys, in `direction` 1 or -1, that ends on the next line of a grid.
float StepToGridLine(float from, int direction, float spacing);

// A distance in whole steps of `sense` units, towards zero. 1 leaves it as it is.
TPointF InSteps(TPointF distance, int sense);

// Whether it leads up or down rather than to a side.
bool IsSteep(TPointF drag);

// Where a point of a line ends that is dragged by `drag` to `target`: straight above or beside its
// neighbour, whichever the drag is closer to.
TPointF AlignedWithNeighbour(const TZWDeShapeBase& line, int index, TPointF target, TPointF drag);

// The drag of a corner that keeps the shape's proportions, led by the longer of its two parts.
TPointF InProportion(const TZWDeShapeBase& shape, int corner, TPointF drag);

// The bounds of a shape that is drawn from `start` to `end`, or about `start` as its centre.
TRectF DrawnBounds(const TZWDeShapeBase& shape, TPointF start, TPointF end, bool fromCenter);

}  // namespace orv
