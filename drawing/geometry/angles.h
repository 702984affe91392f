// Angles in degrees. A positive one turns counter-clockwise on the screen, whose y points down.
#pragma once

#include "drawing/geometry/points.h"
#include "orvdrawengr_export.h"

namespace orv {

// The quadrant into which an angle points.
enum class TZWDeSizeRotation { zwsrSouthEast, zwsrSouthWest, zwsrNorthWest, zwsrNorthEast };

namespace TZWDeUtils {

// Angles below 0 and from 360 on count as south-east.
ORVDRAWENGR_EXPORT TZWDeSizeRotation Quadrant(double angle);

// The direction from the origin to the point, from 0 up to below 360: (1, 0) gives 0, (0, -1)
// gives 90. The origin itself gives 0.
ORVDRAWENGR_EXPORT double AngleOfPoint(TPointF p);
ORVDRAWENGR_EXPORT double AngleOfPoints(TPointF from, TPointF to);

// The point that lies `distance` away in the direction of the angle.
ORVDRAWENGR_EXPORT TPointF PointOnLine(TPointF from, double angle, double distance);

}  // namespace TZWDeUtils
}  // namespace orv
