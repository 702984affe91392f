// Calculates how wide an object can grow from its anchor before it leaves the label.
#pragma once

#include "drawing/geometry/rects.h"

namespace orv {

// The side of an object that is aligned to its reference point.
enum class TAlignment { taLeftJustify, taRightJustify, taCenter };

// Returns the maximum width, or 0 if there is no limit, as for a left-aligned object. `corners` are
// those of the rotated object. They are in clockwise order, beginning with the original top left
// one.
float WidthLimit(const std::array<TPointF, 4>& corners, float rotation, TAlignment alignment,
                 const TRectF& label);

}  // namespace orv
