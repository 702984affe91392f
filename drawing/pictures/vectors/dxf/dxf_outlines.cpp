#include "drawing/pictures/vectors/dxf/dxf_outlines.h"

#include <QtMath>

#include "drawing/pictures/vectors/dxf/dxf_curves.h"

namespace orv::dxf {
namespace {

// Flags of a polyline.
constexpr int kClosed = 1;
constexpr int kSpatial = 8;
constexpr int kGridMesh = 16;
constexpr int kFaceMesh = 64;
// Flags of a vertex.
constexpr int kSplineFrame = 16;
constexpr int kMeshCorner = 64;

QPainterPath Through(const QList<QPointF>& points) {
  QPainterPath path;
  for (const QPointF point : points) AppendPoint(path, point);
  return path;
}

TVertex VertexOf(const TRecord& vertex, double startWidth, double endWidth) {
  return {vertex.Point(10), vertex.Number(42), std::abs(vertex.Number(40, startWidth)),
          std::abs(vertex.Number(41, endWidth))};
}

// Returns a segment whose width changes from one end to the other.
TMark Tapered(const TVertex& from, QPointF to) {
  constexpr double kStraight = 1e-6;
  const int steps = std::abs(from.Bulge) < kStraight ? 1 : 24;
  const double sweep = 4 * std::atan(from.Bulge);
  const QPointF span = to - from.Point;
  const double chord = std::atan2(span.y(), span.x());
  // Points on the arc are found by shortening and rotating the chord.
  const auto along = [&](double share) {
    if (steps == 1) return from.Point + span * share;
    const double turn = sweep * (share - 1) / 2;
    return from.Point + (span * std::cos(turn) + Normal(span) * std::sin(turn)) *
                            (std::sin(sweep * share / 2) / std::sin(sweep / 2));
  };
  QList<QPointF> outline;
  for (int i = 0; i <= steps; ++i) {
    const double share = double(i) / steps;
    const double heading = chord + sweep * (share - 0.5);
    const QPointF center = along(share);
    const QPointF side = Normal({std::cos(heading), std::sin(heading)}) *
                         std::lerp(from.StartWidth, from.EndWidth, share) / 2;
    outline.append(center + side);
    outline.prepend(center - side);
  }
  return {.Path = Through(outline), .Filled = true};
}

QList<TMark> MarksOf(const QList<TVertex>& vertices, bool closed, TLineArt& art) {
  constexpr double kStepsPerTaper = 200;
  if (vertices.isEmpty()) return {};
  const double width = vertices.first().StartWidth;
  const qsizetype segments = vertices.size() - (closed ? 0 : 1);
  if (std::all_of(vertices.begin(), vertices.begin() + segments,
                  [&](const TVertex& v) { return v.StartWidth == width && v.EndWidth == width; })) {
    TMark line{.Path = {}, .Width = width};
    AppendPolyline(line.Path, vertices, closed);
    return {line};
  }
  QList<TMark> marks;
  for (qsizetype i = 0; i < segments; ++i) {
    if (vertices[i].Bulge != 0) art.Spend(kStepsPerTaper);
    marks << Tapered(vertices[i], vertices[(i + 1) % vertices.size()].Point);
  }
  return marks;
}

// Returns the edges of a mesh. Faces refer to their corners by number, from 1. A negative number
// marks the start of a hidden edge.
QList<TMark> FaceMeshMarks(const TRecord& mesh) {
  QList<QPointF> points;
  QList<TMark> edges;
  for (const TRecord& part : mesh.Parts) {
    if (part.Integer(70) & kMeshCorner) points << part.Point(10);
    QList<int> corners;
    for (const int code : {71, 72, 73, 74}) {
      const int corner = part.Integer(code);
      if (corner != 0 && std::abs(corner) <= points.size()) corners << corner;
    }
    for (qsizetype i = 0; i < corners.size(); ++i) {
      const int next = std::abs(corners[(i + 1) % corners.size()]);
      if (corners[i] > 0) edges << TMark{Through({points[corners[i] - 1], points[next - 1]})};
    }
  }
  return edges;
}

QList<TMark> GridMeshMarks(const TRecord& mesh) {
  const size_t columns = std::max(mesh.Integer(72), 1);
  QList<TMark> edges;
  for (size_t i = 0; i < mesh.Parts.size(); ++i) {
    const QPointF point = mesh.Parts[i].Point(10);
    if (i % columns != 0) edges << TMark{Through({mesh.Parts[i - 1].Point(10), point})};
    if (i >= columns) edges << TMark{Through({mesh.Parts[i - columns].Point(10), point})};
  }
  return edges;
}

// The fourth corner of a solid or face. A triangle has none, so its third one is repeated.
QPointF FourthCorner(const TRecord& entity) {
  return entity.Point(entity.Find(13) ? 13 : 12);
}

}  // namespace

QList<TMark> PointMarks(const TRecord& point, TLineArt&) {
  return {{QPainterPath(point.Point(10))}};
}

QList<TMark> LineMarks(const TRecord& line, TLineArt&) {
  return {{Through({line.Point(10), line.Point(11)})}};
}

QList<TMark> ArcMarks(const TRecord& arcOrCircle, TLineArt&) {
  const QPointF radius(arcOrCircle.Number(40), 0);
  const double start = qDegreesToRadians(arcOrCircle.Number(50));
  QPainterPath path;
  AppendArc(path, arcOrCircle.Point(10), radius, Normal(radius), start,
            SweepBetween(start, qDegreesToRadians(arcOrCircle.Number(51))));
  return {{path}};
}

QList<TMark> EllipseMarks(const TRecord& ellipse, TLineArt&) {
  // The minor axis is at right angles to the major one and to the normal of the plane.
  const QPointF major = ellipse.Point(11);
  const QPointF minor =
      (Normal(major) * ellipse.Number(230, 1) - Normal(ellipse.Point(210)) * ellipse.Number(31)) *
      ellipse.Number(40, 1);
  QPainterPath path;
  AppendArc(path, ellipse.Point(10), major, minor, ellipse.Number(41),
            SweepBetween(ellipse.Number(41), ellipse.Number(42)));
  return {{path}};
}

QList<TMark> SplineMarks(const TRecord& spline, TLineArt& art) {
  QList<QPointF> fitPoints = spline.Points(11);
  if (spline.Integer(70) & kClosed && !fitPoints.isEmpty()) fitPoints << fitPoints.first();
  QPainterPath path;
  AppendSpline(
      path,
      {spline.Integer(71, 3), spline.Numbers(40), spline.Points(10), spline.Numbers(41), fitPoints},
      art);
  return {{path}};
}

QList<TMark> LightPolylineMarks(const TRecord& polyline, TLineArt& art) {
  const double width = polyline.Number(43);
  QList<TVertex> vertices;
  for (const TRecord& vertex : polyline.SplitAt(10)) vertices << VertexOf(vertex, width, width);
  return MarksOf(vertices, polyline.Integer(70) & kClosed, art);
}

QList<TMark> PolylineMarks(const TRecord& polyline, TLineArt& art) {
  const int flags = polyline.Integer(70);
  if (flags & kFaceMesh) return FaceMeshMarks(polyline);
  if (flags & kGridMesh) return GridMeshMarks(polyline);
  const double startWidth = polyline.Number(40), endWidth = polyline.Number(41);
  QList<TVertex> vertices;
  for (const TRecord& vertex : polyline.Parts) {
    if (!(vertex.Integer(70) & kSplineFrame)) vertices << VertexOf(vertex, startWidth, endWidth);
  }
  return MarksOf(vertices, flags & kClosed, art);
}

QList<TMark> SolidMarks(const TRecord& solid, TLineArt&) {
  // The file stores the corners of a solid in the order of a Z.
  const QPointF first = solid.Point(10);
  return {{.Path = Through({first, solid.Point(11), FourthCorner(solid), solid.Point(12), first}),
           .Filled = true}};
}

QList<TMark> FaceMarks(const TRecord& face, TLineArt&) {
  const QPointF corners[] = {face.Point(10), face.Point(11), face.Point(12), FourthCorner(face)};
  const int hiddenEdges = face.Integer(70);
  QList<TMark> edges;
  for (int i = 0; i < 4; ++i) {
    if (!(hiddenEdges >> i & 1)) edges << TMark{Through({corners[i], corners[(i + 1) % 4]})};
  }
  return edges;
}

QList<TMark> LeaderMarks(const TRecord& leader, TLineArt&) {
  return {{Through(leader.Points(10))}};
}

bool IsSpatialPolyline(const TRecord& entity) {
  return entity.Type == u"POLYLINE" && entity.Integer(70) & (kSpatial | kGridMesh | kFaceMesh);
}

}  // namespace orv::dxf
