#include "drawing/editor/dragging/drag_rules.h"

#include "drawing/geometry/rounding.h"

namespace orv {
namespace {

double UnitsOf(float millimetres) {
  return millimetres * double{CoordsPixelsPerMMConvertValue};
}

}  // namespace

bool IsSteep(TPointF drag) {
  return std::abs(drag.y) >= std::abs(drag.x);
}

float SnapOffset(float value, float spacing) {
  const double grid = UnitsOf(spacing);
  if (grid < 2) return 0;
  const double rest = double{value} - RoundToEven(RoundToEven(value / grid) * grid);
  return static_cast<float>(rest < grid / 2 ? -rest : grid - rest);
}

float StepToGridLine(float from, int direction, float spacing) {
  // Rounding leaves a shape slightly beside the line that it was moved to.
  constexpr double kOnLine = 0.01;
  const double grid = UnitsOf(spacing);
  const double lines = (from + direction * kOnLine) / grid;
  return static_cast<float>((direction > 0 ? std::ceil(lines) : std::floor(lines)) * grid - from);
}

TPointF InSteps(TPointF distance, int sense) {
  if (sense <= 1) return distance;
  const auto stepped = [&](float d) { return RoundToEven(std::floor(d)) / sense * sense; };
  return {stepped(distance.x), stepped(distance.y)};
}

TPointF AlignedWithNeighbour(const TZWDeShapeBase& line, int index, TPointF target, TPointF drag) {
  const TZWDePoint* const neighbour = line.GetPoint(index == 0 ? 1 : index - 1);
  if (!neighbour) return target;
  return IsSteep(drag) ? TPointF(neighbour->x(), target.y) : TPointF(target.x, neighbour->y());
}

TPointF InProportion(const TZWDeShapeBase& shape, int corner, TPointF drag) {
  const TRectF bounds = shape.GetBounds();
  if (bounds.IsEmpty()) return drag;
  const double sign = corner == 0 || corner == 2 ? 1 : -1;
  const double ratio = sign * bounds.Width() / bounds.Height();
  TPointF own = TZWDeUtils::TurnedIntoShape(drag, shape.BoundsAngle());
  own = IsSteep(own) ? TPointF(own.y * ratio, own.y) : TPointF(own.x, own.x / ratio);
  return TZWDeUtils::TurnedOntoPage(own, shape.BoundsAngle());
}

TRectF DrawnBounds(const TZWDeShapeBase& shape, TPointF start, TPointF end, bool fromCenter) {
  const TPointF begin = fromCenter ? start - (end - start) : start;
  TRectF r(begin.x, begin.y, end.x, end.y);
  shape.ArrangeBoundsRect(r);
  const float width = std::abs(r.Width());
  const float height = std::abs(r.Height());
  const TPointF before = fromCenter
                             ? TPointF(width / 2, height / 2)
                             : TPointF(end.x < start.x ? width : 0, end.y < start.y ? height : 0);
  return TRectF(0, 0, width, height).Moved(start.x - before.x, start.y - before.y);
}

}  // namespace orv
