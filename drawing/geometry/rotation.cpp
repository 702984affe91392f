#include "drawing/geometry/rotation.h"

#include "drawing/geometry/convert.h"
#include "drawing/geometry/polygons.h"

namespace orv::TZWDeUtils {
namespace {

class Turn {
 public:
  Turn(double angle, TPointF center)
      : FCos(std::cos(-angle * PiRadian)), FSin(std::sin(-angle * PiRadian)), FCenter(center) {}

  TPointF operator()(TPointF p) const {
    const double dx = double{p.x} - FCenter.x;
    const double dy = double{p.y} - FCenter.y;
    return {FCenter.x + FCos * dx - FSin * dy, FCenter.y + FSin * dx + FCos * dy};
  }

 private:
  double FCos;
  double FSin;
  TPointF FCenter;
};

}  // namespace

TPointF RotatePoint(TPointF p, double angle, TPointF center) {
  return angle == 0 ? p : Turn(angle, center)(p);
}

TDPointArray RotatePolygon(std::span<const TPointF> points, double angle, TPointF center) {
  TDPointArray turned(points.size());
  std::ranges::transform(points, turned.begin(), Turn(angle, center));
  return turned;
}

TPointArray RotatePolygon(std::span<const TPoint> points, double angle, TPointF center) {
  const Turn turn(angle, center);
  TPointArray turned(points.size());
  std::ranges::transform(points, turned.begin(), [&](TPoint p) { return Point(turn(TPointF(p))); });
  return turned;
}

TPointF RotationPt(const TRectF& r, TZWDeRotationCenter center) {
  switch (center) {
    case TZWDeRotationCenter::zwdroPtBottomLeft:
      return {r.Left, r.Bottom};
    case TZWDeRotationCenter::zwdroPtBottomRight:
      return {r.Right, r.Bottom};
    default:
      return r.Center();
  }
}

TRectF RotateRect(const TRectF& r, double angle, TPointF center) {
  const Turn turn(angle, center);
  const TPointF first = turn(r.TopLeft());
  const TPointF second = turn(r.BottomRight());
  return TRectF(first.x, first.y, second.x, second.y).Normalized();
}

TRectF RotateRect(const TRectF& r, double angle, TZWDeRotationCenter center) {
  return RotateRect(r, angle, RotationPt(r, center));
}

TRectF RotateRect2(const TRectF& r, double angle, TPointF center) {
  return Rect(RotatePolygon(r.RectToArray(), angle, center));
}

TRectF RotateRectToScreen(const TRectF& r, double angle, TPointF center) {
  return angle == 0 ? r : RotateRect2(r, angle, center);
}

TPointF RotatePointToScreen(TPointF p, double angle, TPointF center) {
  const TPointF turned = RotatePoint(p, angle, center);
  const bool upright = (angle >= 90 && angle < 180) || (angle >= 270 && angle < 360);
  return upright ? TPointF(turned.y, turned.x) : turned;
}

TPointF TurnedIntoShape(TPointF move, float rotation) {
  return RotatePoint(move, -rotation, {});
}

TPointF TurnedOntoPage(TPointF move, float rotation) {
  return RotatePoint(move, rotation, {});
}

QSizeF RotatedSize(QSizeF size, double angle) {
  const TRectF r(0, 0, size.width(), size.height());
  const TRectF turned = RotateRect2(r, angle, r.Center());
  return {turned.Width(), turned.Height()};
}

QSize RotatedSize(QSize size, double angle) {
  const QSizeF turned = RotatedSize(QSizeF(size), angle);
  return {Round(static_cast<float>(turned.width())), Round(static_cast<float>(turned.height()))};
}

QTransform Scale(const QTransform& transform, double scaleX, double scaleY, bool doTranslation) {
  return {transform.m11() * scaleX,
          transform.m12() * scaleX,
          transform.m21() * scaleY,
          transform.m22() * scaleY,
          transform.dx() * (doTranslation ? scaleX : 1),
          transform.dy() * (doTranslation ? scaleY : 1)};
}

}  // namespace orv::TZWDeUtils
