// Turning points, polygons and rectangles. See angles.h for the direction.
#pragma once

#include <QSize>
#include <QSizeF>
#include <QTransform>
#include <span>

#include "drawing/geometry/rects.h"
#include "orvdrawengr_export.h"

namespace orv {

// The point about which a shape turns: the centre or a lower corner of its bounds, or its reference
// point.
enum class TZWDeRotationCenter {
  zwdroPtGravity,
  zwdroPtBottomLeft,
  zwdroPtBottomRight,
  zwdroRefPoint
};

namespace TZWDeUtils {

ORVDRAWENGR_EXPORT TPointF RotatePoint(TPointF p, double angle, TPointF center);
ORVDRAWENGR_EXPORT TDPointArray RotatePolygon(std::span<const TPointF> points, double angle,
                                              TPointF center);
// Rounds the turned points to whole numbers, halves to even.
ORVDRAWENGR_EXPORT TPointArray RotatePolygon(std::span<const TPoint> points, double angle,
                                             TPointF center);

// A rectangle knows no point of its own, so zwdroRefPoint gives its centre.
ORVDRAWENGR_EXPORT TPointF RotationPt(const TRectF& r, TZWDeRotationCenter center);

// The rectangle between the two turned corners (Left, Top) and (Right, Bottom), edges in order. It
// is flat for a square turned by 45 degrees; RotateRect2 gives the box of the whole.
ORVDRAWENGR_EXPORT TRectF RotateRect(const TRectF& r, double angle, TPointF center);
ORVDRAWENGR_EXPORT TRectF
RotateRect(const TRectF& r, double angle,
           TZWDeRotationCenter center = TZWDeRotationCenter::zwdroPtGravity);

// The bounding box of the turned rectangle.
ORVDRAWENGR_EXPORT TRectF RotateRect2(const TRectF& r, double angle, TPointF center);

// As RotateRect2, but an angle of 0 returns exactly the same rectangle.
ORVDRAWENGR_EXPORT TRectF RotateRectToScreen(const TRectF& r, double angle, TPointF center);

// The turned point, with x and y exchanged from 90 up to 180 and from 270 up to 360 degrees.
ORVDRAWENGR_EXPORT TPointF RotatePointToScreen(TPointF p, double angle, TPointF center);

// Convert a move between the coordinates of the page and those of a shape with that rotation.
ORVDRAWENGR_EXPORT TPointF TurnedIntoShape(TPointF move, float rotation);
ORVDRAWENGR_EXPORT TPointF TurnedOntoPage(TPointF move, float rotation);

// The size of the bounding box of a turned rectangle.
ORVDRAWENGR_EXPORT QSizeF RotatedSize(QSizeF size, double angle);
ORVDRAWENGR_EXPORT QSize RotatedSize(QSize size, double angle);

// Scales the axes before the transformation is applied. Its translation is scaled only with
// `doTranslation`.
ORVDRAWENGR_EXPORT QTransform Scale(const QTransform& transform, double scaleX, double scaleY,
                                    bool doTranslation);

}  // namespace TZWDeUtils
}  // namespace orv
