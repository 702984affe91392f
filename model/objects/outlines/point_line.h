// The line through the points of a shape.
#pragma once

#include <optional>

#include "drawing/shapes/shape.h"
#include "model/objects/outlines/selection.h"

namespace orv::line {

// The indexes of the points that differ from the one before them.
ZELOBJECTSDB_EXPORT std::vector<int> DistinctIndexes(const TZWDeShapeBase& shape);
// The points of DistinctIndexes. A closed line of more than two ends with its first point again.
ZELOBJECTSDB_EXPORT TDPointArray Outline(const TZWDeShapeBase& shape, bool closed);

// The first segment of the line that passes within `fuzz` of `p`, as the index of the point at
// which the segment begins.
ZELOBJECTSDB_EXPORT std::optional<size_t> SegmentNear(std::span<const TPointF> points, TPointF p,
                                                      float fuzz);
// Returns whether the distance between the line and `p` is at most `fuzz`. A single point is hit
// within a square with the width `fuzz`.
ZELOBJECTSDB_EXPORT bool IsNear(std::span<const TPointF> points, TPointF p, float fuzz);
// Returns whether a point of the line is in the rectangle, or a segment intersects it.
ZELOBJECTSDB_EXPORT bool Touches(std::span<const TPointF> points, const TRectF& r);

// Inserts a new point on this segment of the shape's outline.
ZELOBJECTSDB_EXPORT TZWDePoint* InsertOnSegment(TZWDeShape& shape, size_t segment, TPointF p);

// Draws the line while it is being dragged, and the handles of its points.
ZELOBJECTSDB_EXPORT void DrawSelection(const TSelectionPainter& selection,
                                       const TZWDeShapeBase& shape, bool closed);

}  // namespace orv::line
