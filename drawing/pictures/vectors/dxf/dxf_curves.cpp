#include "drawing/pictures/vectors/dxf/dxf_curves.h"

#include <numbers>

namespace orv::dxf {
namespace {

constexpr double kTurn = 2 * std::numbers::pi;
constexpr int kHighestDegree = 15;

// Returns a point of the spline by De Boor's algorithm. `t` lies between the knots `span` and `span
// + 1`.
QPointF PointOn(const TSpline& spline, qsizetype span, double t) {
  std::array<QPointF, kHighestDegree + 1> points;
  std::array<double, kHighestDegree + 1> weights;
  const int degree = spline.Degree;
  const qsizetype first = span - degree;
  for (int i = 0; i <= degree; ++i) {
    const double weight = spline.Weights.value(first + i, 1);
    weights[i] = weight > 0 ? weight : 1;
    points[i] = spline.ControlPoints[first + i] * weights[i];
  }
  for (int level = 1; level <= degree; ++level) {
    for (int i = degree; i >= level; --i) {
      const double low = spline.Knots[first + i];
      const double share = (t - low) / (spline.Knots[span + 1 + i - level] - low);
      points[i] = points[i - 1] * (1 - share) + points[i] * share;
      weights[i] = std::lerp(weights[i - 1], weights[i], share);
    }
  }
  return points[degree] * (1 / weights[degree]);
}

// Appends a smooth curve through the points.
void AppendThrough(QPainterPath& path, const QList<QPointF>& points) {
  if (points.isEmpty()) return;
  const auto at = [&](qsizetype i) {
    return points[std::clamp<qsizetype>(i, 0, points.size() - 1)];
  };
  AppendPoint(path, points.first());
  for (qsizetype i = 1; i < points.size(); ++i)
    path.cubicTo(at(i - 1) + (at(i) - at(i - 2)) / 6, at(i) - (at(i + 1) - at(i - 1)) / 6, at(i));
}

}  // namespace

double SweepBetween(double start, double end) {
  constexpr double kTolerance = 1e-6;
  // A full turn may be written with few digits, such as 6.28319. It must not become a tiny arc.
  constexpr double kRounding = 1e-3;
  if (std::abs(end - start - kTurn) < kRounding) return kTurn;
  const double sweep = std::fmod(end - start, kTurn);
  return sweep > kTolerance ? sweep : std::min(sweep + kTurn, kTurn);
}

void AppendPoint(QPainterPath& path, QPointF point) {
  if (path.elementCount() == 0)
    path.moveTo(point);
  else
    path.lineTo(point);
}

void AppendArc(QPainterPath& path, QPointF center, QPointF major, QPointF minor, double start,
               double sweep) {
  const auto radial = [&](double t) { return major * std::cos(t) + minor * std::sin(t); };
  const int pieces = std::max(1, static_cast<int>(std::ceil(std::abs(sweep) / (kTurn / 4))));
  const double step = sweep / pieces;
  const auto handle = [&](double t) { return radial(t + kTurn / 4) * std::tan(step / 4) * 4 / 3; };
  AppendPoint(path, center + radial(start));
  for (int i = 0; i < pieces; ++i) {
    const double from = start + i * step, to = from + step;
    path.cubicTo(center + radial(from) + handle(from), center + radial(to) - handle(to),
                 center + radial(to));
  }
}

void AppendSegment(QPainterPath& path, const TVertex& from, QPointF to) {
  constexpr double kStraight = 1e-6;
  AppendPoint(path, from.Point);
  if (std::abs(from.Bulge) < kStraight) return path.lineTo(to);
  const QPointF center =
      (from.Point + to) / 2 + Normal(to - from.Point) * (1 / from.Bulge - from.Bulge) / 4;
  const QPointF radius = from.Point - center;
  AppendArc(path, center, radius, Normal(radius), 0, 4 * std::atan(from.Bulge));
}

void AppendPolyline(QPainterPath& path, const QList<TVertex>& vertices, bool closed) {
  if (vertices.isEmpty()) return;
  for (qsizetype i = 1; i < vertices.size(); ++i)
    AppendSegment(path, vertices[i - 1], vertices[i].Point);
  if (!closed) return;
  AppendSegment(path, vertices.last(), vertices.first().Point);
  path.closeSubpath();
}

void AppendSpline(QPainterPath& path, const TSpline& spline, TLineArt& art) {
  const qsizetype count = spline.ControlPoints.size();
  if (count == 0) return AppendThrough(path, spline.FitPoints);
  if (spline.Degree < 1 || spline.Degree > kHighestDegree ||
      spline.Knots.size() != count + spline.Degree + 1 || !std::ranges::is_sorted(spline.Knots))
    ThrowDamagedDrawing();
  const int steps = spline.Degree == 1 ? 1 : count > 16 ? 12 : 32;
  for (qsizetype span = spline.Degree; span < count; ++span) {
    const double from = spline.Knots[span], to = spline.Knots[span + 1];
    if (from == to) continue;
    art.Spend(steps * spline.Degree / 4.0);
    for (int i = 0; i <= steps; ++i)
      AppendPoint(path, PointOn(spline, span, std::lerp(from, to, double(i) / steps)));
  }
}

}  // namespace orv::dxf
