// Calculates where a drag ends: on the grid, in steps of the mouse, along an axis or in proportion.
// Lengths are in internal units.
#pragma once

#include "drawing/shapes/shape_base.h"

namespace orv {

// The distance from `value` to the nearest grid line, which lies on a whole unit. `spacing` is in
// millimetres; with less than two units there is no snapping.
float SnapOffset(float value, float spacing);

// The distance that an arrow key moves a shape from `from` to the next grid line, in `direction` 1
// or -1.
float StepToGridLine(float from, int direction, float spacing);

// Rounds a distance down to whole units, and then towards zero to a multiple of `sense`. A `sense`
// of 1 leaves it unchanged.
TPointF InSteps(TPointF distance, int sense);

// Whether the drag is at least as long vertically as horizontally.
bool IsSteep(TPointF drag);

// The end position of a line's point that is dragged by `drag` to `target`: exactly above, below or
// beside the neighbouring point, whichever the drag is closer to.
TPointF AlignedWithNeighbour(const TZWDeShapeBase& line, int index, TPointF target, TPointF drag);

// Corrects the drag of a corner so that the shape keeps its proportions. The longer component of
// the drag decides.
TPointF InProportion(const TZWDeShapeBase& shape, int corner, TPointF drag);

// The bounds of a new shape that the user draws from `start` to `end`. With `fromCenter`, `start`
// is its centre.
TRectF DrawnBounds(const TZWDeShapeBase& shape, TPointF start, TPointF end, bool fromCenter);

}  // namespace orv
