// Finds the part of a shape at a point.
#include "drawing/geometry/angles.h"
#include "drawing/geometry/handle_square.h"
#include "drawing/geometry/lines.h"
#include "drawing/geometry/polygons.h"
#include "drawing/shapes/shape.h"

namespace orv {
namespace {

bool ContainsTurned(const TRectF& r, double angle, TPointF center, TPointF p) {
  if (r.IsEmpty()) return false;
  if (angle == 0) return r.Contains(p);
  return TZWDeUtils::PtInPolygon(TZWDeUtils::RotatePolygon(r.RectToArray(), angle, center), p);
}

}  // namespace

bool TShapeGeometry::PointOnShape(TPointF p, float fuzz, bool /*editing*/) const {
  const TRectF box = GetBounds().Grown(std::max(fuzz, 0.0f));
  return ContainsTurned(box, BoundsAngle(), box.Center(), p);
}

bool TZWDeShape::PointOnShape(TPointF p, float fuzz, bool editing) const {
  if (!TZWDeShapeBase::PointOnShape(p, fuzz, editing)) return false;
  if (GetColor() != clNone && Brush().Style() != TBrushStyle::bsClear) return true;
  const TRectF bounds = GetBounds();
  return !bounds.IsEmpty() &&
         !ContainsTurned(bounds.Grown(-std::max(fuzz, 0.0f)), BoundsAngle(), bounds.Center(), p);
}

int TShapeGeometry::PointAt(TPointF p, float fuzz) const {
  const TPointF own = TZWDeUtils::RotatePoint(p, -BoundsAngle(), RotationPoint());
  int index = GetPointCount() - 1;
  while (index >= 0 && !IsHandleAt(GetPoint(index)->GetValue(), own, fuzz)) --index;
  return index;
}

bool TShapeGeometry::IsOnLine(TPointF p) const {
  constexpr double kNear = 2;
  for (int i = 1; i < GetPointCount(); ++i) {
    const TPointF from = GetPoint(i - 1)->GetValue();
    const TPointF to = GetPoint(i)->GetValue();
    if (from != to && TZWDeUtils::NearLine(p, from, to, kNear)) return true;
  }
  return false;
}

bool TShapeGeometry::InRect(const TRectF& r) const {
  if (r.IsEmpty()) return false;
  for (int i = 0; i < GetPointCount(); ++i) {
    const TPointF p = GetPoint(i)->GetValue();
    if (r.Contains(p)) return true;
    if (i > 0 && TZWDeUtils::DoLineIntersectRect(GetPoint(i - 1)->GetValue(), p, r)) return true;
  }
  return false;
}

TZWDeShapeHit TShapeGeometry::HitTest(TPointF p, float fuzz, float pointSize, bool selected,
                                      bool editing) const {
  pointSize = std::max(pointSize, 1.0f);
  if (editing) {
    if (Has(TZWDeShapeStyle::zwssUsesControls)) {
      if (const int index = ControlAt(p, pointSize); index >= 0)
        return {TZWDeShapePart::zwspControl, index};
    }
    if (selected && Has(TZWDeShapeStyle::zwssUsesPointControls)) {
      if (const auto [index, handle] = PointControlAt(p, pointSize, selected); index >= 0)
        return {TZWDeShapePart::zwspPointControl, index, handle};
    }
    if (const int index = PointAt(p, pointSize); index >= 0)
      return {TZWDeShapePart::zwspPoint, index};
  }
  if (PointOnShape(p, std::max(fuzz, 0.0f), editing)) return {TZWDeShapePart::zwspShape};
  return {};
}

Qt::CursorShape TShapeGeometry::GetCursor(const TZWDeHitTest& hit) const {
  if (hit.HitType == TZWDeHitType::zwhtShape) return Qt::SizeAllCursor;
  if (hit.HitType != TZWDeHitType::zwhtPoint) return Qt::ArrowCursor;
  if (hit.State != TZWDeShapeHitState::zwhsSelected || hit.PartIndex < 0) return Qt::SizeAllCursor;
  const TZWDeSizeRotation quarter = TZWDeUtils::Quadrant(BoundsAngle());
  const bool isUpright =
      quarter == TZWDeSizeRotation::zwsrSouthWest || quarter == TZWDeSizeRotation::zwsrNorthEast;
  const bool isMainDiagonal = hit.PartIndex == 0 || hit.PartIndex == 2;
  return isUpright == isMainDiagonal ? Qt::SizeFDiagCursor : Qt::SizeBDiagCursor;
}

}  // namespace orv
