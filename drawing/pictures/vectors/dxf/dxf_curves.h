// Appends the curves of DXF to a path, which may be empty. The y axis points up, and angles count
// counter-clockwise.
#pragma once

#include <QPainterPath>

#include "drawing/pictures/vectors/lines/line_art.h"

namespace orv::dxf {

struct TVertex {
  QPointF Point;
  // The bend of the segment that starts here: the tangent of a quarter of its arc's angle, 0 for a
  // line.
  double Bulge = 0;
  double StartWidth = 0;
  double EndWidth = 0;
};

struct TSpline {
  int Degree = 3;
  QList<double> Knots;
  QList<QPointF> ControlPoints;
  QList<double> Weights;
  QList<QPointF> FitPoints;  // used only when there are no control points
};

// The vector rotated by 90 degrees, counter-clockwise.
inline QPointF Normal(QPointF v) {
  return {-v.y(), v.x()};
}

// The counter-clockwise angle from `start` to `end`, all in radians. Equal angles give a full turn.
double SweepBetween(double start, double end);

void AppendPoint(QPainterPath& path, QPointF point);
// Appends the arc of the points center + major * cos(t) + minor * sin(t), for t from `start` to
// `start` + `sweep`, in radians.
void AppendArc(QPainterPath& path, QPointF center, QPointF major, QPointF minor, double start,
               double sweep);
void AppendSegment(QPainterPath& path, const TVertex& from, QPointF to);
void AppendPolyline(QPainterPath& path, const QList<TVertex>& vertices, bool closed);
// Appends a spline. Its computing time counts towards the limit of `art`, which is not drawn on.
void AppendSpline(QPainterPath& path, const TSpline& spline, TLineArt& art);

}  // namespace orv::dxf
