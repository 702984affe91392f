#include "driver/render/drawing/path_shapes.h"

#include <algorithm>
#include <cmath>

namespace thermdrv {
namespace {

using namespace platform;

struct Figure {
  std::vector<Point> Points;  // in whole dots
  bool Closed = false;
};

// Returns a figure of a path, or nullopt when it has curves.
std::optional<Figure> FigureOf(const PATHOBJ& path, const PathRun& run) {
  constexpr uint32_t kWholeFigure = PD_BEGINSUBPATH | PD_ENDSUBPATH;
  if ((run.flags & (kWholeFigure | PD_BEZIERS)) != kWholeFigure) return std::nullopt;
  Figure figure{.Closed = (run.flags & PD_CLOSEFIGURE) != 0};
  for (const POINTFIX point : path.Points(run))
    figure.Points.push_back({point.x >> kFixShift, point.y >> kFixShift});
  return figure;
}

std::optional<Rect> AsRectangle(const Figure& figure) {
  const std::vector<Point>& p = figure.Points;
  const bool is = figure.Closed && p.size() == 4 && p[0].Y == p[1].Y && p[1].X == p[2].X &&
                  p[2].Y == p[3].Y && p[3].X == p[0].X;
  if (!is) return std::nullopt;
  return Rect{p[0].X, p[0].Y, p[2].X, p[2].Y}.Normalized();
}

bool IsEmpty(const Rect& rect) {
  return rect.Width() <= 0 || rect.Height() <= 0;
}

bool AnyOverlap(PathShapes shapes) {
  std::ranges::sort(shapes, {}, [](const PathShape& shape) { return shape.Area.Top; });
  for (auto a = shapes.begin(); a != shapes.end(); ++a)
    for (auto b = a + 1; b != shapes.end() && b->Area.Top < a->Area.Bottom; ++b)
      if (b->Area.Left < a->Area.Right && a->Area.Left < b->Area.Right) return true;
  return false;
}

// Returns the pen's width in dots, or nullopt when it differs between the two directions of the
// page.
std::optional<int32_t> PenWidth(const LINEATTRS& line, const XFORMOBJ& transform) {
  constexpr double kWidest = INT16_MAX;
  const double across = std::round(line.elWidth * std::hypot(transform.eM11, transform.eM21));
  const double down = std::round(line.elWidth * std::hypot(transform.eM12, transform.eM22));
  // NaN fails these comparisons, so it is refused too.
  if (!(across == down && std::abs(across) <= kWidest)) return std::nullopt;
  return std::max(static_cast<int32_t>(across), 1);
}

bool DrawsSharpCorners(const LINEATTRS& line) {
  constexpr float kMiterOfRightAngle = 1.4f;
  return line.iJoin == JOIN_MITER && line.eMiterLimit >= kMiterOfRightAngle;
}

class Stroker {
 public:
  Stroker(const LINEATTRS& line, int32_t width) : FLine(line), FWidth(width), FHalf(width / 2) {}

  bool Add(Figure figure, PathShapes& shapes) const {
    if (figure.Points.size() >= 3 && !DrawsSharpCorners(FLine)) return false;
    if (const auto rect = AsRectangle(figure)) {
      shapes.push_back({{rect->Left - FHalf, rect->Top - FHalf, rect->Right + FHalf + 1,
                         rect->Bottom + FHalf + 1},
                        FWidth});
      return true;
    }
    std::vector<Point>& points = figure.Points;
    const bool hasEnds = !figure.Closed || points.size() < 3;
    if (hasEnds && FLine.iEndCap == ENDCAP_ROUND && FWidth > 2) return false;
    if (!hasEnds) points.push_back(points.front());
    points.erase(std::unique(points.begin(), points.end()), points.end());
    return points.size() >= 2 && AddSegments(points, hasEnds, shapes);
  }

 private:
  bool AddSegments(const std::vector<Point>& points, bool hasEnds, PathShapes& shapes) const {
    const size_t count = points.size() - 1;
    const auto isVertical = [&](size_t i) { return points[i].X == points[i + 1].X; };
    // A segment is extended by half the line's width at a square end, and at a corner to fill it.
    const auto reach = [&](size_t i, size_t neighbour, bool isEnd) {
      const bool longer = hasEnds && isEnd ? FLine.iEndCap != ENDCAP_BUTT
                                           : isVertical(i) != isVertical(neighbour % count);
      return longer ? FHalf : 0;
    };
    for (size_t i = 0; i < count; ++i) {
      if (!isVertical(i) && points[i].Y != points[i + 1].Y) return false;
      shapes.push_back({Segment(points[i], points[i + 1], reach(i, i + count - 1, i == 0),
                                reach(i, i + 1, i == count - 1))});
    }
    return true;
  }

  Rect Segment(Point from, Point to, int32_t before, int32_t after) const {
    if (from.X > to.X || from.Y > to.Y) {
      std::swap(from, to);
      std::swap(before, after);
    }
    if (from.X == to.X)
      return {from.X - FHalf, from.Y - before, from.X - FHalf + FWidth, to.Y + after};
    return {from.X - before, from.Y - FHalf, to.X + after, from.Y - FHalf + FWidth};
  }

  const LINEATTRS& FLine;
  const int32_t FWidth;
  const int32_t FHalf;
};

}  // namespace

std::optional<PathShapes> FillShapes(const PATHOBJ& path) {
  PathShapes shapes;
  for (const PathRun& run : path.Runs()) {
    // Most paths are glyphs, which are refused here before anything is copied.
    const auto figure = run.Count == 4 ? FigureOf(path, run) : std::nullopt;
    const auto rect = figure ? AsRectangle(*figure) : std::nullopt;
    if (!rect || IsEmpty(*rect)) return std::nullopt;
    shapes.push_back({*rect});
  }
  // Overlapping shapes are refused, because one may cut a hole out of another.
  if (shapes.size() > 1 && AnyOverlap(shapes)) return std::nullopt;
  return shapes;
}

std::optional<PathShapes> StrokeShapes(const PATHOBJ& path, const LINEATTRS& line,
                                       const XFORMOBJ& penTransform) {
  const auto width = PenWidth(line, penTransform);
  if (line.fl != LA_GEOMETRIC || !line.pstyle.empty() || !width) return std::nullopt;
  const Stroker stroker(line, *width);
  PathShapes shapes;
  for (const PathRun& run : path.Runs()) {
    auto figure = FigureOf(path, run);
    if (!figure || !stroker.Add(std::move(*figure), shapes)) return std::nullopt;
  }
  return shapes;
}

PathShapes Interiors(const PathShapes& shapes) {
  PathShapes interiors;
  for (const auto& [outer, width] : shapes) {
    const Rect inner = {outer.Left + width, outer.Top + width, outer.Right - width,
                        outer.Bottom - width};
    if (width > 0 && !IsEmpty(inner)) interiors.push_back({inner});
  }
  return interiors;
}

}  // namespace thermdrv
