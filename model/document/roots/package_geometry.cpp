// The geometry of a package: its reference point, its rotation, and the width that the label leaves
// for it.
#include "base/scope_guard.h"
#include "drawing/containers/layer.h"
#include "drawing/geometry/convert.h"
#include "drawing/painting/marks.h"
#include "drawing/painting/painter_state.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/shapes/shape_surface.h"
#include "drawing/xml/lengths.h"
#include "model/document/parts/document.h"
#include "model/document/roots/members.h"
#include "model/document/roots/package.h"
#include "model/document/settings/layout_properties.h"

namespace orv {

using TZWDeUtils::RotatePoint;

namespace {

// Converts a point of the page into the painter's coordinates.
QPointF OnCanvas(TPointF p, double x, double y, double zoom) {
  return {p.x * zoom + x, p.y * zoom + y};
}

void TurnCanvas(QPainter& canvas, double angle, QPointF center) {
  canvas.translate(center);
  canvas.rotate(-angle);
  canvas.translate(-center);
}

}  // namespace

TPointF TzelPackage::Anchor() const {
  const TRectF r = GetBounds();
  if (FAlignment == TAlignment::taLeftJustify) return {r.Left, r.Bottom};
  return {FAlignment == TAlignment::taRightJustify ? r.Right : r.Center().x, r.Bottom};
}

void TzelPackage::SetPositionAgainstRefPoint() {
  const IzelDocument* const document = DocumentOf(*this);
  if (!document || document->IsLoading()) return;
  const TPointF shift = RefPoint() - Anchor();
  MoveBy(shift.x, shift.y);
}

void TzelPackage::MoveBy(float x, float y) {
  TZWDePackage::MoveBy(x, y);
  if (!InPointUpdate() && (x != 0 || y != 0)) RefreshExtraHandles();
}

TPointF TzelPackage::TurnedGravityCenter() const {
  return RotatePoint(GetGravityCenter(), BoundsAngle(), RefPoint());
}

void TzelPackage::KeepingCenter(const std::function<void()>& change) {
  const TPointF before = TurnedGravityCenter();
  change();
  const TPointF shift = before - TurnedGravityCenter();
  if (shift != TPointF()) MoveByWithRef(shift.x, shift.y);
}

void TzelPackage::SetRotation(float value) {
  if (value == Rotation()) return;
  RecordChange(*this, "Rotation",
               [&] { KeepingCenter([&] { TZWDePackage::SetRotation(value); }); });
}

void TzelPackage::RotateAroundPoint(double angle, TPointF center, TPointF translation) {
  const TShapeUpdate update(*this);
  const TShapeAction action(*this, TZWDeAction::zwacSizing);
  action.NotifyUndo();
  const TPointF target = RotatePoint(RefPoint(), angle, center) + translation;
  SetRotation(static_cast<float>(Rotation() + angle));
  const TPointF shift = target - RefPoint();
  MoveByWithRef(shift.x, shift.y);
}

void TzelPackage::RotateGDI(QPainter& canvas, double angle, double x, double y, double zoom) const {
  if (angle == 0 || (zoom == 0 && !GetSurface())) return;
  if (zoom == 0) zoom = GetSurface()->GetZoom();
  TurnCanvas(canvas, angle, OnCanvas(GetBounds().Center(), x, y, zoom));
}

void TzelPackage::ApplyCorrections(const TzelCorrections& corrections) {
  if (corrections.Rotation) DoRotationCorrection();
}

void TzelPackage::DoRotationCorrection() {
  if (BoundsAngle() == 0) return;
  const TPointF shift = GetGravityCenter() - TurnedGravityCenter();
  MoveByWithRef(shift.x, shift.y);
}

float TzelPackage::GetMaxWidthLimit() const {
  IzelDocument* const document = DocumentOf(*this);
  if (!document || GetOwner()->IsPack()) return 0;
  auto corners = GetMMBounds().RectToArray();
  for (TPointF& corner : corners) {
    if (Rotation() != 0) corner = RotatePoint(corner, Rotation(), GetMMRotationPoint());
  }
  return WidthLimit(corners, Rotation(), FAlignment, document->LayoutProperties().OrientedLabel());
}

float TzelPackage::WithinLimit(float mm) const {
  const float limit = FIsRestoring ? 0 : GetMaxWidthLimit();
  return limit > 0 ? std::min(mm, limit) : mm;
}

void TzelPackage::SetMaxWidth(float mm) {
  if (mm != FMaxWidth) SetRecorded(*this, FMaxWidth, WithinLimit(mm), "MaxWidth");
}

void TzelPackage::SetAlignment(TAlignment value) {
  SetRecorded(*this, FAlignment, value, "Alignment", [this] {
    FMaxWidth = WithinLimit(FMaxWidth);
    if (BoundsAngle() == 0) return UpdateRefPoint();
    KeepingCenter([this] { UpdateRefPoint(); });
  });
}

void TzelPackage::SaveWidthRule(pugi::xml_node node) const {
  xml::Write(node, "Alignment", FAlignment);
  xml::Write(node, "MaxWidth", FMaxWidth);
  SavePlace(*this, node);
  xml::WritePosition(node.append_child("RefPoint"), RefPoint());
}

void TzelPackage::RestoreWidthRule(pugi::xml_node node) {
  FIsRestoring = true;
  const base::ScopeGuard done([this] { FIsRestoring = false; });
  SetMaxWidth(xml::ReadReal(node, "MaxWidth", FMaxWidth));
  SetAlignment(xml::ReadOrdinal(node, "Alignment", FAlignment, TAlignment::taCenter));
  // The reference point may have been moved away from the anchor, so it is restored separately.
  RestorePlace(*this, node);
  SetRefPoint(xml::ReadPosition(node.child("RefPoint")));
}

bool TzelPackage::PointOnShape(TPointF p, float fuzz, bool /*editing*/) const {
  const TRectF box = GetBounds().Grown(std::max(fuzz, 0.0f));
  return box.Contains(Rotation() == 0 ? p : RotatePoint(p, -Rotation(), RefPoint()));
}

void TzelPackage::DrawSelection(QPainter& canvas, double x, double y, const TZWDeDragPoint& drag,
                                const TZWDeSelectionData& data, double zoom) {
  const TPainterState state(canvas);
  if (BoundsAngle() != 0) TurnCanvas(canvas, BoundsAngle(), OnCanvas(RotationPoint(), x, y, zoom));
  TZWDeSelectionData marks = data;
  if (data.LineStyle > TPenStyle::psDashDot) marks.LineColor = clNone;
  DrawSelectedBox(canvas, GetBounds(), x, y, zoom, drag, marks);

  const int size = data.PointSize;
  const bool hasHandles =
      size >= 2 && (data.PointInColor != clNone || data.PointOutColor != clNone);
  if (!FShowRefPoint || !hasHandles) return;
  const QPoint corner = OnCanvas(RefPoint(), x, y, zoom).toPoint() - QPoint(size / 2, size / 2);
  DrawPoint(canvas, TRect::FromQt({corner, QSize(size, size)}), data.RefPointColor,
            data.RefPointColor);
}

void TzelPackage::SaveBoundsToXML(pugi::xml_node node) const {
  TZWDePackage::SaveBoundsToXML(node);
  const pugi::xml_node rect = node.child("Rect");
  xml::WriteLength(rect, "RefPtX", RefPoint().x);
  xml::WriteLength(rect, "RefPtY", RefPoint().y);
}

void TzelPackage::LoadBoundsFromXML(pugi::xml_node node) {
  const TShapeUpdate update(*this);
  if (const pugi::xml_node rect = node.child("Rect"))
    SetRefPoint({xml::ReadLength(rect, "RefPtX"), xml::ReadLength(rect, "RefPtY")});
  TZWDePackage::LoadBoundsFromXML(node);
}

}  // namespace orv
