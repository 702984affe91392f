// Calculates how wide an object can grow from its anchor before it leaves the label.
#pragma once

#include "drawing/geometry/rects.h"

namespace orv {

// The side of an object that stays on its reference point.
enum class TAlignment { taLeftJustify, taRightJustify, taCenter };

// Returns 0 for no limit. `corners` are those of the rotated object, clockwise from the one that
// was its top left.
float WidthLimit(const std::array<TPointF, 4>& corners, float rotation, TAlignment alignment,
                 const TRectF& label);

}  // namespace orv
