// The curves of DXF. Each continues a path, or starts an empty one. The y axis points up, and
// angles count counter-clockwise.
#pragma once

#include <QPainterPath>

#include "drawing/pictures/vectors/lines/line_art.h"

namespace orv::dxf {

struct TVertex {
  QPointF Point;
  // Of the segment that starts here: the tangent of a quarter of the angle of its arc.
  double Bulge = 0;
  double StartWidth = 0;
  double EndWidth = 0;
};

struct TSpline {
  int Degree = 3;
  QList<double> Knots;
  QList<QPointF> ControlPoints;
  QList<double> Weights;
  QList<QPointF> FitPoints;  // count only without control points
};

// Turned by a quarter, counter-clockwise.
inline QPointF Normal(QPointF v) {
  return {-v.y(), v.x()};
}

// In radians, counter-clockwise. Equal angles make a whole turn.
double SweepBetween(double start, double end);

void AppendPoint(QPainterPath& path, QPointF point);
// The points center + major * cos(t) + minor * sin(t), for t in radians.
void AppendArc(QPainterPath& path, QPointF center, QPointF major, QPointF minor, double start,
               double sweep);
void AppendSegment(QPainterPath& path, const TVertex& from, QPointF to);
void AppendPolyline(QPainterPath& path, const QList<TVertex>& vertices, bool closed);
// `art` is charged with the work.
void AppendSpline(QPainterPath& path, const TSpline& spline, TLineArt& art);

}  // namespace orv::dxf
