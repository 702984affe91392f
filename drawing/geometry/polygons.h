// Many points at once: conversions, boxes, what lies inside, ellipses and simplified lines.
#pragma once

#include <QPolygonF>
#include <span>

#include "drawing/geometry/rects.h"
#include "orvdrawengr_export.h"

namespace orv::TZWDeUtils {

// Rounded, halves to even.
ORVDRAWENGR_EXPORT TPointArray DoublesToPoints(std::span<const TPointF> points);
ORVDRAWENGR_EXPORT TDPointArray PointsToDoubles(std::span<const TPoint> points);
ORVDRAWENGR_EXPORT TDPointArray OffsetPoints(std::span<const TPointF> points, double dx, double dy);
ORVDRAWENGR_EXPORT QPolygonF ToQt(std::span<const TPointF> points);

// The box around the points, empty without any.
ORVDRAWENGR_EXPORT TRectF Rect(std::span<const TPointF> points);
ORVDRAWENGR_EXPORT TRect Rect(std::span<const TPoint> points);

// By the number of edges to the right of the point.
ORVDRAWENGR_EXPORT bool PtInPolygon(std::span<const TPointF> points, TPointF p);

// Whether the point lies in the ellipse that fills the rectangle, its outline included.
ORVDRAWENGR_EXPORT bool PtInEllipse(TPointF p, const TRectF& r);

// One point for each whole degree from the smaller to the greater angle, both included. Equal
// angles give the whole ellipse, whose first and last of 361 points are the same.
ORVDRAWENGR_EXPORT TDPointArray GetEllipsePoints(TPointF center, double radiusX, double radiusY,
                                                 double startAngle, double endAngle);

// The points that a line needs to stay within `tolerance` of the given one, both ends among them.
// Nothing for fewer than two points.
ORVDRAWENGR_EXPORT TDPointArray PolySimplifyInt2D(double tolerance,
                                                  std::span<const TPointF> points);

}  // namespace orv::TZWDeUtils
