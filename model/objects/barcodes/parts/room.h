// Finds out whether a barcode may be printed wider than it is on the label.
#pragma once

#include "drawing/geometry/rects.h"

namespace orv {

class TZWDeShapeBase;

// Returns whether the barcode may fill `box` without leaving its label or reaching into another
// printed object. The box is in internal units, before the barcode is turned. The result is false
// for a barcode on no label.
bool HasRoom(const TZWDeShapeBase& barcode, const TRectF& box);

}  // namespace orv
