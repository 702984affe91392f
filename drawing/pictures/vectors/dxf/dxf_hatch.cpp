#include "drawing/pictures/vectors/dxf/dxf_hatch.h"

#include <QTransform>
#include <QtMath>

#include "drawing/pictures/vectors/dxf/dxf_curves.h"

namespace orv::dxf {
namespace {

enum class TEdge { Line = 1, Circle, Ellipse, Spline };

void AppendArcEdge(QPainterPath& path, const TRecord& edge, QPointF major, double ratio) {
  // The file contains the angles of the end points. For an ellipse, they differ from its
  // parameters.
  const auto parameter = [&](int code) {
    const double angle = qDegreesToRadians(edge.Number(code));
    return std::atan2(std::sin(angle), ratio * std::cos(angle));
  };
  // The angles of a clockwise arc count clockwise, so its minor axis is reversed.
  const QPointF minor = Normal(major) * (edge.Integer(73, 1) ? ratio : -ratio);
  AppendArc(path, edge.Point(10), major, minor, parameter(50),
            SweepBetween(parameter(50), parameter(51)));
}

void AppendEdge(QPainterPath& path, const TRecord& edge, TLineArt& art) {
  switch (static_cast<TEdge>(edge.Integer(72))) {
    case TEdge::Line:
      return AppendSegment(path, {edge.Point(10)}, edge.Point(11));
    case TEdge::Circle:
      return AppendArcEdge(path, edge, {edge.Number(40), 0}, 1);
    case TEdge::Ellipse:
      return AppendArcEdge(path, edge, edge.Point(11), edge.Number(40));
    case TEdge::Spline:
      return AppendSpline(
          path,
          {edge.Integer(94), edge.Numbers(40), edge.Points(10), edge.Numbers(42), edge.Points(11)},
          art);
  }
}

QPainterPath LoopOf(const TRecord& loop, TLineArt& art) {
  constexpr int kIsPolyline = 2;
  QPainterPath path;
  if (loop.Integer(92) & kIsPolyline) {
    QList<TVertex> vertices;
    for (const TRecord& vertex : loop.SplitAt(10))
      vertices << TVertex{vertex.Point(10), vertex.Number(42)};
    AppendPolyline(path, vertices, true);
  } else {
    for (const TRecord& edge : loop.SplitAt(72)) AppendEdge(path, edge, art);
    path.closeSubpath();
  }
  return path;
}

QPainterPath AreaOf(const TRecord& hatch, TLineArt& art) {
  constexpr int kExternal = 1, kOutermost = 16;
  // The hatch style determines which islands count: all, only the outermost, or none.
  const int style = hatch.Integer(75);
  const int wanted = style == 1 ? kExternal | kOutermost : style == 2 ? kExternal : 0;
  QPainterPath all, chosen;
  for (const TRecord& loop : hatch.Before(75).SplitAt(92)) {
    const QPainterPath path = LoopOf(loop, art);
    all.addPath(path);
    if (loop.Integer(92) & wanted) chosen.addPath(path);
  }
  return chosen.isEmpty() ? all : chosen;
}

QList<QLineF> EdgesOf(const QPainterPath& area, TLineArt& art) {
  // Qt approximates curves with an error of up to half a unit, so the hatch is enlarged first.
  constexpr double kFineSize = 4000;
  const QRectF box = area.controlPointRect();
  const double scale = kFineSize / std::max(box.width(), box.height());
  if (!std::isfinite(scale)) return {};
  art.Spend(area.elementCount() * 8.0);
  const QTransform toFine = QTransform::fromScale(scale, scale).translate(-box.x(), -box.y());
  QList<QLineF> edges;
  for (const QPolygonF& loop : area.toSubpathPolygons(toFine)) {
    const auto at = [&](qsizetype i) {
      return loop[i % loop.size()] * (1 / scale) + box.topLeft();
    };
    for (qsizetype i = 0; i < loop.size(); ++i) edges << QLineF(at(i), at(i + 1));
  }
  return edges;
}

// The parallel lines of a hatch. The coordinates are rotated so that the lines are horizontal and
// the first one passes through the origin.
class TFamily {
 public:
  TFamily(const TRecord& definition, TLineArt& art) : FArt(art), FDashes(definition.Numbers(49)) {
    const QTransform turn = QTransform().rotate(definition.Number(53));
    FToHatch = turn * QTransform::fromTranslate(definition.Number(43), definition.Number(44));
    FOffset = turn.inverted().map(QPointF(definition.Number(45), definition.Number(46)));
    if (FOffset.y() < 0) FOffset = -FOffset;
    for (const double dash : FDashes) FPeriod += std::abs(dash);
  }

  // Returns the lines inside the edges. Returns nullopt when they are so close that they fill the
  // area.
  std::optional<QPainterPath> Inside(const QList<QLineF>& edges) {
    constexpr double kMostLines = 5000;
    FArt.Spend(static_cast<double>(edges.size()) / 4);
    const QTransform fromHatch = FToHatch.inverted();
    QPolygonF ends;
    for (const QLineF& edge : edges) ends << fromHatch.map(edge.p1()) << fromHatch.map(edge.p2());
    const QRectF box = ends.boundingRect();
    if (!(box.height() / FOffset.y() < kMostLines)) return std::nullopt;
    FIsDashed = FPeriod * kMostLines > box.width();
    for (auto& [line, crossings] : Crossings(ends)) {
      std::ranges::sort(crossings);
      for (size_t i = 1; i < crossings.size(); i += 2)
        AddSpan(line, crossings[i - 1], crossings[i]);
    }
    return FToHatch.map(FPath);
  }

 private:
  // Returns the crossings of the edges with each hatch line, by the line's number. An edge includes
  // only its lower end, so that a corner counts once.
  std::map<double, std::vector<double>> Crossings(const QPolygonF& ends) {
    std::map<double, std::vector<double>> crossings;
    for (qsizetype i = 0; i < ends.size(); i += 2) {
      const auto [low, high] =
          std::minmax(ends[i], ends[i + 1], [](QPointF a, QPointF b) { return a.y() < b.y(); });
      const double first = std::ceil(low.y() / FOffset.y());
      const double count = std::ceil(high.y() / FOffset.y()) - first;
      FArt.Spend(count / 2);
      for (int n = 0; n < count; ++n) {
        const double share = ((first + n) * FOffset.y() - low.y()) / (high.y() - low.y());
        crossings[first + n].push_back(std::lerp(low.x(), high.x(), std::clamp(share, 0.0, 1.0)));
      }
    }
    return crossings;
  }

  void AddSpan(double line, double left, double right) {
    const QPointF origin = FOffset * line;
    const auto add = [&](double from, double to) {
      if (from > to) return;
      FPath.moveTo(from, origin.y());
      FPath.lineTo(to, origin.y());
    };
    if (!FIsDashed) return add(left, right);
    double x = origin.x() + std::floor((left - origin.x()) / FPeriod) * FPeriod;
    const double periods = std::max(std::ceil((right - x) / FPeriod), 0.0);
    FArt.Spend(periods * static_cast<double>(FDashes.size()));
    for (int n = 0; n < periods; ++n) {
      for (const double dash : FDashes) {
        // A negative length is a gap, and 0 a dot.
        if (dash >= 0) add(std::max(x, left), std::min(x + std::max(dash, FPeriod / 100), right));
        x += std::abs(dash);
      }
    }
  }

  TLineArt& FArt;
  QList<double> FDashes;
  double FPeriod = 0;
  bool FIsDashed = false;
  QTransform FToHatch;
  QPointF FOffset;  // from one line to the next
  QPainterPath FPath;
};

}  // namespace

QList<TMark> HatchMarks(const TRecord& hatch, TLineArt& art) {
  const TMark filled{.Path = AreaOf(hatch, art), .Filled = true};
  if (hatch.Integer(70) != 0) return {filled};
  const QList<QLineF> edges = EdgesOf(filled.Path, art);
  QList<TMark> marks;
  for (const TRecord& definition : hatch.SplitAt(53)) {
    const std::optional<QPainterPath> lines = TFamily(definition, art).Inside(edges);
    if (!lines) return {filled};
    marks << TMark{*lines};
  }
  return marks;
}

}  // namespace orv::dxf
