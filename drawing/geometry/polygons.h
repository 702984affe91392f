// Functions on lists of points: conversions, bounding boxes, hit tests, ellipses and simplified
// lines.
#pragma once

#include <QPolygonF>
#include <span>

#include "drawing/geometry/rects.h"
#include "orvdrawengr_export.h"

namespace orv::TZWDeUtils {

// Rounds the coordinates to whole numbers, halves to even.
ORVDRAWENGR_EXPORT TPointArray DoublesToPoints(std::span<const TPointF> points);
ORVDRAWENGR_EXPORT TDPointArray PointsToDoubles(std::span<const TPoint> points);
ORVDRAWENGR_EXPORT TDPointArray OffsetPoints(std::span<const TPointF> points, double dx, double dy);
ORVDRAWENGR_EXPORT QPolygonF ToQt(std::span<const TPointF> points);

// The bounding box of the points, empty when there are none.
ORVDRAWENGR_EXPORT TRectF Rect(std::span<const TPointF> points);
ORVDRAWENGR_EXPORT TRect Rect(std::span<const TPoint> points);

// Whether the point lies in the polygon, by the even-odd rule.
ORVDRAWENGR_EXPORT bool PtInPolygon(std::span<const TPointF> points, TPointF p);

// Whether the point lies in the ellipse that fills the rectangle, its outline included.
ORVDRAWENGR_EXPORT bool PtInEllipse(TPointF p, const TRectF& r);

// One point for each whole degree from the smaller to the greater angle, both included. Equal
// angles give the whole ellipse, whose first and last of 361 points are the same.
ORVDRAWENGR_EXPORT TDPointArray GetEllipsePoints(TPointF center, double radiusX, double radiusY,
                                                 double startAngle, double endAngle);

// Leaves out points of a line as long as it stays within `tolerance` of the original; both ends are
// kept. The result is empty for fewer than two points.
ORVDRAWENGR_EXPORT TDPointArray PolySimplifyInt2D(double tolerance,
                                                  std::span<const TPointF> points);

}  // namespace orv::TZWDeUtils
