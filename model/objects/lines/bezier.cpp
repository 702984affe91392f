#include "model/objects/lines/bezier.h"

#include "drawing/geometry/lines.h"

namespace orv {
namespace {

constexpr double kSegmentLimit = 3;
// Limits the time for absurd coordinates. 2^11 pieces are enough for a curve of more than a metre.
constexpr int kMostHalvings = 11;

void Flatten(const TBezier& bezier, double from, double to, int halvings, TDPointArray& points) {
  const double half = (from + to) / 2;
  const TPointF start = points.back();
  const TPointF middle = bezier.BezierPoint(half);
  const TPointF end = bezier.BezierPoint(to);
  const double longest =
      std::max({TZWDeUtils::DistanceInt2D(start, middle), TZWDeUtils::DistanceInt2D(middle, end),
                TZWDeUtils::DistanceInt2D(start, end)});
  if (longest < kSegmentLimit || halvings == kMostHalvings) return points.push_back(end);
  Flatten(bezier, from, half, halvings + 1, points);
  Flatten(bezier, half, to, halvings + 1, points);
}

}  // namespace

TPointF TBezier::BezierPoint(double t) const {
  const double s = 1 - t;
  const QPointF p = s * s * s * Start.ToQt() + 3 * s * s * t * StartHandle.ToQt() +
                    3 * s * t * t * EndHandle.ToQt() + t * t * t * End.ToQt();
  return {p.x(), p.y()};
}

TDPointArray TBezier::Flattened() const {
  if (StartHandle == Start && EndHandle == End) return {Start, End};
  TDPointArray points{Start};
  Flatten(*this, 0, 1, 0, points);
  return points;
}

}  // namespace orv
