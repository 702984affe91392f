#include "model/objects/boxes/ellipse.h"

#include "drawing/geometry/polygons.h"

namespace orv {

using enum TZWDeShapeStyle;

namespace {

constexpr TZWDeShapeStyles kFilledStyles{zwssUsesPicture, zwssPictureColorSplit};
constexpr TPublishedProperty kFilledProperties[] = {
    kBrushProperty, kColorManagementProperty<TzelPrintableObject>, kGradientProperty, kPenProperty,
    kPictureStyleProperty};

}  // namespace

bool TzelCustomEllipse::PointOnShape(TPointF p, float fuzz, bool /*editing*/) const {
  const TRectF r = GetBounds();
  fuzz = std::max(fuzz, 0.0f);
  p = TZWDeUtils::RotatePoint(p, -Rotation(), r.Center());
  if (r.IsEmpty()) return r.Grown(fuzz).Contains(p);
  const TRectF inner = r.Grown(-fuzz);
  return TZWDeUtils::PtInEllipse(p, r.Grown(fuzz)) &&
         (!IsHollow() || inner.IsEmpty() || !TZWDeUtils::PtInEllipse(p, inner));
}

void TzelCustomEllipse::Paint(QPainter& canvas, double x, double y, double zoom, int rotation,
                              const TzelDeviceCapsInfo* device) {
  if (GetBounds().IsEmpty()) return;
  const TPlacement place{x, y, zoom};
  const TPainterState state(canvas);
  TurnCanvas(canvas, place, rotation);
  const TRect r = place.Box(GetBounds());
  const QPainterPath outline = EllipsePath(r);
  TInk ink = TInk::Shown(*this, zoom);
  if (Brush().GetColor() == clWhite) ink.Brush = {};
  if (!HasFilling()) return ink.Draw(canvas, outline, device);
  ink.BrushAlone().Draw(canvas, outline, device);
  PaintFilling(canvas, outline, r, zoom, device, IsGreyed());
  ink.PenAlone().Draw(canvas, outline, device);
}

const TZWDeShapeClass TzelEllipse::kClass{"TzelEllipse",
                                          [] { return ShapePtr(MakeShape<TzelEllipse>()); }};

TzelEllipse::TzelEllipse() {
  SetShapeStyle(ShapeStyle() + kFilledStyles);
}

const TPropertyTable& TzelEllipse::Published() const {
  static const TPropertyTable kTable{kClass.Name, kFilledProperties,
                                     &TzelCustomEllipse::Published()};
  return kTable;
}

const TZWDeShapeClass TzelCircle::kClass{"TzelCircle",
                                         [] { return ShapePtr(MakeShape<TzelCircle>()); }};

TzelCircle::TzelCircle() {
  constexpr float kDiameter = 100;
  SetShapeStyle(ShapeStyle() + kFilledStyles);
  SetBox({0, 0, kDiameter, kDiameter});
}

void TzelCircle::ArrangeBoundsRect(TRectF& r) const {
  r = r.Normalized();
  const float side = std::max(r.Width(), r.Height());
  r = {r.Left, r.Top, r.Left + side, r.Top + side};
}

void TzelCircle::Resize(float width, float height) {
  const TRectF r = GetBounds();
  const bool widthChanges = width >= 0 && width != r.Width();
  const bool heightChanges = height >= 0 && height != r.Height();
  if (!widthChanges && !heightChanges) return;
  const float side = !heightChanges || (widthChanges && width >= height) ? width : height;
  TzelCustomEllipse::Resize(side, side);
}

TRectF TzelCircle::DraggedBox(const TRectF& r, int index, TPointF move) const {
  // The handle of an edge moves one of its corners along the diagonal.
  constexpr int kCornerOfEdge[] = {1, 2, 2, 3};
  int corner = index;
  if (index >= box::kCornerCount) {
    corner = kCornerOfEdge[index % box::kCornerCount];
    const TPointF outwards(corner == 3 ? -1 : 1, corner == 1 ? -1 : 1);
    const float growth =
        std::max(index % 2 == 0 ? move.y * outwards.y : move.x * outwards.x, -r.Width());
    move = {growth * outwards.x, growth * outwards.y};
  }
  const TPointF anchor = box::PointOf(r, (corner + 2) % box::kCornerCount);
  const TPointF way = box::PointOf(r, corner) + move - anchor;
  const float side = std::max(std::abs(way.x), std::abs(way.y));
  return TRectF::At(anchor).United(anchor +
                                   TPointF(way.x < 0 ? -side : side, way.y < 0 ? -side : side));
}

const TPropertyTable& TzelCircle::Published() const {
  static const TPropertyTable kTable{kClass.Name, kFilledProperties,
                                     &TzelCustomEllipse::Published()};
  return kTable;
}

}  // namespace orv
