#include "drawing/geometry/angles.h"

#include <cmath>

namespace orv::TZWDeUtils {
namespace {

double AngleOfVector(double dx, double dy) {
  // The mirrored y makes the angle grow counter-clockwise. Adding 0.0 turns -0 into 0.
  const double angle = std::atan2(-dy, dx) / PiRadian + 0.0;
  return angle < 0 ? std::fmod(angle + 360, 360) : angle;
}

}  // namespace

TZWDeSizeRotation Quadrant(double angle) {
  if (angle >= 0 && angle < 90) return TZWDeSizeRotation::zwsrNorthEast;
  if (angle >= 90 && angle < 180) return TZWDeSizeRotation::zwsrNorthWest;
  if (angle >= 180 && angle < 270) return TZWDeSizeRotation::zwsrSouthWest;
  return TZWDeSizeRotation::zwsrSouthEast;
}

double AngleOfPoint(TPointF p) {
  return AngleOfVector(p.x, p.y);
}

double AngleOfPoints(TPointF from, TPointF to) {
  return AngleOfVector(double{to.x} - from.x, double{to.y} - from.y);
}

TPointF PointOnLine(TPointF from, double angle, double distance) {
  const double radians = -angle * PiRadian;
  return {from.x + std::cos(radians) * distance, from.y + std::sin(radians) * distance};
}

}  // namespace orv::TZWDeUtils
