#include "common/printers/driver_printer/paths.h"

#include <cmath>

namespace orv {
namespace {

using platform::FIX;
using platform::kFixOne;
using platform::PATHOBJ;
using platform::POINTFIX;

FIX ToFix(double dots) {
  constexpr double kFarthest = 1 << 21;
  return std::isnan(dots)
             ? 0
             : FIX(std::floor(std::clamp(dots, -kFarthest, kFarthest) * kFixOne + 0.5));
}

// The amount that is added to a coordinate before its fraction is dropped.
enum class Rounding : FIX { Down = 0, Nearest = kFixOne / 2 };

POINTFIX Snap(POINTFIX point, Rounding rounding) {
  return {(point.x + FIX(rounding)) & -kFixOne, (point.y + FIX(rounding)) & -kFixOne};
}

// Converts the path. As in Qt, a figure is closed if it ends where it began.
PATHOBJ MapPath(const QPainterPath& path, const QTransform& transform) {
  if (!transform.isAffine()) return MapPath(transform.map(path), {});
  const auto pointAt = [&](int i) {
    const QPointF point = transform.map(QPointF(path.elementAt(i)));
    return POINTFIX{ToFix(point.x()), ToFix(point.y())};
  };
  PATHOBJ result;
  const int count = path.elementCount();
  result.Reserve(count);
  for (int i = 0, start = 0; i < count; ++i) {
    const QPainterPath::ElementType type = path.elementAt(i).type;
    if (type == QPainterPath::CurveToElement) i += 2;
    const bool isLast = i + 1 == count || path.elementAt(i + 1).isMoveTo();
    if (type == QPainterPath::MoveToElement) {
      start = i;
      if (!isLast) result.MoveTo(pointAt(i));
      continue;
    }
    const bool closes = isLast && QPointF(path.elementAt(i)) == QPointF(path.elementAt(start));
    if (type == QPainterPath::CurveToElement)
      result.CurveTo(pointAt(i - 2), pointAt(i - 1), pointAt(i));
    else if (!closes)
      result.LineTo(pointAt(i));
    if (closes) result.CloseFigure();
  }
  return result;
}

bool IsUpright(const PATHOBJ& path, const platform::PathRun& run, bool isClosed) {
  if (run.flags & platform::PD_BEZIERS) return false;
  const auto isSlanted = [](POINTFIX a, POINTFIX b) { return a.x != b.x && a.y != b.y; };
  const std::span<const POINTFIX> points = path.Points(run);
  return std::ranges::adjacent_find(points, isSlanted) == points.end() &&
         !(isClosed && isSlanted(points.back(), points.front()));
}

bool IsClosed(const platform::PathRun& run) {
  return run.flags & platform::PD_CLOSEFIGURE;
}

// Moves the points of a path without curves to whole dots. A rectangle then starts with a
// horizontal edge and keeps its direction.
PATHOBJ SnapPath(const PATHOBJ& path, Rounding rounding, bool closesAll) {
  PATHOBJ result;
  for (const platform::PathRun& run : path.Runs()) {
    const std::span<const POINTFIX> points = path.Points(run);
    const bool isClosed = closesAll || IsClosed(run);
    const size_t first = isClosed && points.size() == 4 && points[0].y != points[1].y ? 1 : 0;
    result.MoveTo(Snap(points[first], rounding));
    for (size_t i = 1; i < points.size(); ++i)
      result.LineTo(Snap(points[(first + i) % points.size()], rounding));
    if (isClosed) result.CloseFigure();
  }
  return result;
}

// Returns the scale factor of the transform, if it is the same in all directions.
std::optional<double> UniformScaleOf(const QTransform& m) {
  const double x = std::hypot(m.m11(), m.m12()), y = std::hypot(m.m21(), m.m22());
  const double skew = m.m11() * m.m21() + m.m12() * m.m22();
  constexpr double kTolerance = 1e-4;
  if (std::abs(x - y) > kTolerance * x || std::abs(skew) > kTolerance * x * y) return std::nullopt;
  return x;
}

void SetCornersAndEnds(const QPen& pen, platform::LINEATTRS& line) {
  line.iEndCap = pen.capStyle() == Qt::FlatCap     ? platform::ENDCAP_BUTT
                 : pen.capStyle() == Qt::SquareCap ? platform::ENDCAP_SQUARE
                                                   : platform::ENDCAP_ROUND;
  line.iJoin = pen.joinStyle() == Qt::BevelJoin   ? platform::JOIN_BEVEL
               : pen.joinStyle() == Qt::RoundJoin ? platform::JOIN_ROUND
                                                  : platform::JOIN_MITER;
  // Qt's own mitre limit is measured along the line's edge, SVG's across the whole corner.
  line.eMiterLimit = float(pen.joinStyle() == Qt::MiterJoin ? std::hypot(1, 2 * pen.miterLimit())
                                                            : pen.miterLimit());
}

void SetDashes(const QPen& pen, platform::LINEATTRS& line) {
  if (pen.style() == Qt::SolidLine) return;
  for (const qreal length : pen.dashPattern()) line.pstyle.push_back(float(length * line.elWidth));
  line.elStyleState = float(pen.dashOffset() * line.elWidth);
}

void SnapUprightStroke(StrokedPath& stroke) {
  platform::LINEATTRS& line = stroke.Pen.Line;
  line.elWidth = std::round(line.elWidth);
  // The centre of a line is the dot on its path, as in a printer's own boxes.
  stroke.Path = SnapPath(stroke.Path, Rounding::Down, false);
  // With a width of one dot, all kinds of corners look the same. Printers themselves only draw
  // mitred ones.
  if (line.elWidth == 1) {
    line.iJoin = platform::JOIN_MITER;
    line.eMiterLimit = platform::LINEATTRS().eMiterLimit;
  }
}

}  // namespace

platform::POINTL ToDot(QPointF point) {
  const POINTFIX dot = Snap({ToFix(point.x()), ToFix(point.y())}, Rounding::Nearest);
  return {dot.x / kFixOne, dot.y / kFixOne};
}

platform::FilledPath ToFilledPath(const QPainterPath& path, const QTransform& transform) {
  PATHOBJ mapped = MapPath(path, transform);
  const bool hasOnlyRectangles = std::ranges::all_of(mapped.Runs(), [&](const auto& run) {
    return run.Count == 4 && IsUpright(mapped, run, true);
  });
  return {
      hasOnlyRectangles ? SnapPath(mapped, Rounding::Nearest, true) : std::move(mapped),
      path.fillRule() == Qt::WindingFill ? platform::FP_WINDINGMODE : platform::FP_ALTERNATEMODE};
}

StrokedPath ToStrokedPath(const QPainterPath& path, const QPen& pen, const QTransform& transform) {
  StrokedPath stroke{MapPath(path, transform), {}};
  platform::LINEATTRS& line = stroke.Pen.Line;
  const std::optional<double> scale = pen.isCosmetic() ? 1 : UniformScaleOf(transform);
  line.elWidth = float(scale ? std::max(pen.widthF() * *scale, 1.0) : pen.widthF());
  SetCornersAndEnds(pen, line);
  SetDashes(pen, line);
  if (!scale) {
    stroke.Pen.Transform = {float(transform.m11()), float(transform.m12()), float(transform.m21()),
                            float(transform.m22())};
  } else if (std::ranges::all_of(stroke.Path.Runs(), [&](const auto& run) {
               return IsUpright(stroke.Path, run, IsClosed(run));
             })) {
    SnapUprightStroke(stroke);
  }
  return stroke;
}

}  // namespace orv
