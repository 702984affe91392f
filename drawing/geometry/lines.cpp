#include "drawing/geometry/lines.h"

#include <cmath>
#include <limits>

#include "drawing/geometry/rounding.h"

namespace orv::TZWDeUtils {
namespace {

struct Vector {
  Vector(TPointF from, TPointF to) : x(double{to.x} - from.x), y(double{to.y} - from.y) {}
  double x;
  double y;
};

double Cross(Vector a, Vector b) {
  return a.x * b.y - a.y * b.x;
}

TPointF Along(TPointF from, Vector direction, double part) {
  return {from.x + part * direction.x, from.y + part * direction.y};
}

TRectF BoxOf(const TLine& line) {
  return TRectF(line.P1.x, line.P1.y, line.P2.x, line.P2.y).Normalized();
}

bool BoxHolds(const TRectF& box, TPointF p) {
  return p.x >= box.Left && p.x <= box.Right && p.y >= box.Top && p.y <= box.Bottom;
}

bool Overlap(const TLine& a, const TLine& b) {
  return BoxHolds(BoxOf(b), a.P1) || BoxHolds(BoxOf(b), a.P2) || BoxHolds(BoxOf(a), b.P1) ||
         BoxHolds(BoxOf(a), b.P2);
}

}  // namespace

TLineParameters CalcLineParameters(TPointF a, TPointF b) {
  const Vector d(a, b);
  if (d.x == 0 && d.y == 0) return {};
  if (std::abs(d.y) > std::abs(d.x)) {
    const double slope = d.x / d.y;
    return {slope, a.x - a.y * slope, TZWDeLineOrientation::zwloVertical};
  }
  const double slope = d.y / d.x;
  return {slope, a.y - a.x * slope, TZWDeLineOrientation::zwloHorizontal};
}

bool NearLine(TPointF p, TPointF p1, TPointF p2, double fuzz) {
  fuzz = std::max(fuzz, 0.0);
  const TRectF box = BoxOf({p1, p2});
  const bool besideX = p.x >= box.Left && p.x <= box.Right;
  const bool besideY = p.y >= box.Top && p.y <= box.Bottom;
  if (p1.x == p2.x && std::abs(double{p.x} - p1.x) <= fuzz && besideY) return true;
  if (p1.y == p2.y && std::abs(double{p.y} - p1.y) <= fuzz && besideX) return true;
  if (!box.IsEmpty() && !TRectF(box.Grown(static_cast<float>(fuzz))).Contains(p)) return false;

  const TLineParameters line = CalcLineParameters(p1, p2);
  switch (line.Orientation) {
    case TZWDeLineOrientation::zwloHorizontal:
      return besideX &&
             std::abs(RoundToEven(line.Intercept + line.Slope * p.x) - double{p.y}) <= fuzz;
    case TZWDeLineOrientation::zwloVertical:
      return besideY &&
             std::abs(RoundToEven(line.Intercept + line.Slope * p.y) - double{p.x}) <= fuzz;
    default:
      return false;
  }
}

std::optional<TPointF> DoLinesIntersect(TPointF p1, TPointF p2, TPointF p3, TPointF p4) {
  const Vector d1(p1, p2);
  const Vector d2(p3, p4);
  const double denominator = Cross(d1, d2);
  if (denominator == 0) return std::nullopt;
  const Vector between(p1, p3);
  const double along1 = Cross(between, d2) / denominator;
  const double along2 = Cross(between, d1) / denominator;
  if (along1 < 0 || along1 > 1 || along2 < 0 || along2 > 1) return std::nullopt;
  return Along(p1, d1, along1);
}

bool DoLineIntersectRect(TPointF p1, TPointF p2, const TRectF& r) {
  const bool flat = r.Top == r.Bottom;
  const bool thin = r.Left == r.Right;
  if (flat && thin) return false;
  if (r.Contains(p1) || r.Contains(p2)) return true;

  const auto [topLeft, topRight, bottomRight, bottomLeft] = r.RectToArray();
  if (!thin && DoLinesIntersect(p1, p2, topLeft, topRight)) return true;
  if (!flat && DoLinesIntersect(p1, p2, topLeft, bottomLeft)) return true;
  return !flat && !thin &&
         (DoLinesIntersect(p1, p2, bottomLeft, bottomRight) ||
          DoLinesIntersect(p1, p2, topRight, bottomRight));
}

std::optional<TPointF> LineIntersect(const TLine& line1, const TLine& line2) {
  const Vector d1(line1.P1, line1.P2);
  const Vector d2(line2.P1, line2.P2);
  const Vector between(line1.P1, line2.P1);
  const double denominator = Cross(d1, d2);
  if (denominator != 0) return Along(line1.P1, d1, Cross(between, d2) / denominator);
  const bool sameLine = Cross(between, d1) == 0;
  return sameLine && Overlap(line1, line2) ? std::optional(TPointF()) : std::nullopt;
}

std::optional<float> MaxSymmetricLengthInRect(TPointF a, TPointF b, const TRectF& limit) {
  if (limit.Width() == 0 || limit.Height() == 0) return std::nullopt;
  const Vector direction(a, b);
  const TPointF middle = Along(a, direction, 0.5);
  const auto corners = limit.RectToArray();
  double reach = std::numeric_limits<double>::infinity();
  for (size_t i = 0; i < corners.size(); ++i) {
    const TPointF next = corners[(i + 1) % corners.size()];
    // A line that runs along this edge does not end at it.
    if (Cross(direction, Vector(corners[i], next)) == 0) continue;
    reach = std::min(reach, DistanceInt2D(middle, *LineIntersect({a, b}, {corners[i], next})));
  }
  return std::isinf(reach) ? std::nullopt : std::optional(static_cast<float>(reach));
}

double DistanceInt2D(TPointF a, TPointF b) {
  const Vector d(a, b);
  return std::hypot(d.x, d.y);
}

}  // namespace orv::TZWDeUtils
