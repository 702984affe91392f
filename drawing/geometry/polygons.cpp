#include "drawing/geometry/polygons.h"

#include <cmath>

#include "drawing/geometry/convert.h"

namespace orv::TZWDeUtils {
namespace {

template <typename Rectangle, typename Point>
Rectangle BoxOf(std::span<const Point> points) {
  if (points.empty()) return {};
  Rectangle box = Rectangle::At(points.front());
  for (const Point& p : points) box = box.United(p);
  return box;
}

// Returns the angle in whole degrees below 360. A full turn stays 360.
int WholeDegrees(double angle) {
  const int degrees = RoundToEven(angle);
  return degrees > 0 && degrees % 360 == 0 ? 360 : degrees % 360;
}

// Returns the squared distance of a point from the segment. The nearest point of the segment is
// rounded to whole units.
double SquaredDistance(TPointF p, TPointF from, TPointF to) {
  const double ux = double{to.x} - from.x;
  const double uy = double{to.y} - from.y;
  const double along = (double{p.x} - from.x) * ux + (double{p.y} - from.y) * uy;
  const double length = ux * ux + uy * uy;
  TPointF nearest = from;
  if (along > length) {
    nearest = to;
  } else if (along > 0) {
    nearest = {RoundToEven(from.x + along / length * ux),
               RoundToEven(from.y + along / length * uy)};
  }
  const double dx = double{p.x} - nearest.x;
  const double dy = double{p.y} - nearest.y;
  return dx * dx + dy * dy;
}

template <typename Result, typename Point, typename F>
Result EachPoint(std::span<const Point> points, F convert) {
  Result result;
  result.reserve(static_cast<typename Result::size_type>(points.size()));
  for (const Point& p : points) result.push_back(convert(p));
  return result;
}

}  // namespace

TPointArray DoublesToPoints(std::span<const TPointF> points) {
  return EachPoint<TPointArray>(points, [](TPointF p) { return Point(p); });
}

TDPointArray PointsToDoubles(std::span<const TPoint> points) {
  return EachPoint<TDPointArray>(points, [](TPoint p) { return TPointF(p); });
}

TDPointArray OffsetPoints(std::span<const TPointF> points, double dx, double dy) {
  return EachPoint<TDPointArray>(points, [&](TPointF p) { return TPointF(p.x + dx, p.y + dy); });
}

QPolygonF ToQt(std::span<const TPointF> points) {
  return EachPoint<QPolygonF>(points, [](TPointF p) { return p.ToQt(); });
}

TRectF Rect(std::span<const TPointF> points) {
  return BoxOf<TRectF>(points);
}
TRect Rect(std::span<const TPoint> points) {
  return BoxOf<TRect>(points);
}

bool PtInPolygon(std::span<const TPointF> points, TPointF p) {
  bool inside = false;
  for (size_t i = 0, j = points.size() - 1; i < points.size(); j = i++) {
    const TPointF a = points[i];
    const TPointF b = points[j];
    if ((a.y <= p.y) == (b.y <= p.y)) continue;
    const double crossing = a.x + (double{b.x} - a.x) * (double{p.y} - a.y) / (double{b.y} - a.y);
    if (p.x < crossing) inside = !inside;
  }
  return inside;
}

bool PtInEllipse(TPointF p, const TRectF& r) {
  const double radiusX = (double{r.Right} - r.Left) / 2;
  const double radiusY = (double{r.Bottom} - r.Top) / 2;
  if (radiusX == 0 || radiusY == 0) return false;
  const double x = (double{p.x} - r.Left - radiusX) / radiusX;
  const double y = (double{p.y} - r.Top - radiusY) / radiusY;
  return x * x + y * y <= 1;
}

TDPointArray GetEllipsePoints(TPointF center, double radiusX, double radiusY, double startAngle,
                              double endAngle) {
  int start = WholeDegrees(startAngle);
  int end = WholeDegrees(endAngle);
  if (start > end) std::swap(start, end);
  if (start == end) {
    start = 0;
    end = 360;
  }
  TDPointArray points;
  points.reserve(end - start + 1);
  for (int degree = start; degree <= end; ++degree) {
    // With the remainder, the last point of a full turn equals the first one exactly.
    const double angle = degree % 360 * PiRadian;
    points.emplace_back(center.x + std::cos(angle) * radiusX, center.y - std::sin(angle) * radiusY);
  }
  return points;
}

TDPointArray PolySimplifyInt2D(double tolerance, std::span<const TPointF> points) {
  if (points.size() < 2) return {};
  std::vector<bool> stays(points.size());
  stays.front() = stays.back() = true;

  struct Span {
    size_t First;
    size_t Last;
  };
  std::vector<Span> open{{0, points.size() - 1}};
  while (!open.empty()) {
    const Span span = open.back();
    open.pop_back();
    double farthest = tolerance * tolerance;
    size_t candidate = 0;
    for (size_t k = span.First + 1; k < span.Last; ++k) {
      const double distance = SquaredDistance(points[k], points[span.First], points[span.Last]);
      if (distance <= farthest) continue;
      farthest = distance;
      candidate = k;
    }
    if (candidate == 0) continue;
    stays[candidate] = true;
    open.push_back({span.First, candidate});
    open.push_back({candidate, span.Last});
  }

  TDPointArray simple;
  for (size_t i = 0; i < points.size(); ++i) {
    if (stays[i]) simple.push_back(points[i]);
  }
  return simple;
}

}  // namespace orv::TZWDeUtils
