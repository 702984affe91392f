// Finds out what is under the mouse in an editor, and updates the cursor, the hot shape and the
// hint.
#include <ranges>

#include "base/scope_guard.h"
#include "drawing/editor/editor.h"
#include "drawing/geometry/convert.h"

namespace orv {

using enum TZWDeEditOption;
using enum TZWDeEditState;
using enum TZWDeHitType;

namespace {

TZWDeHitType HitTypeOf(TZWDeShapePart part) {
  switch (part) {
    case TZWDeShapePart::zwspPoint:
      return zwhtPoint;
    case TZWDeShapePart::zwspControl:
      return zwhtControl;
    case TZWDeShapePart::zwspPointControl:
      return zwhtPointControl;
    default:
      return zwhtShape;
  }
}

}  // namespace

TZWDeHitTest TZWDeCustomEditor::HitCase(TPointF world, TZWDeEditState withState,
                                        Qt::KeyboardModifiers shift) const {
  TZWDeHitTest hit = HitAt(PageToClient(world - LayerBounds().Page.TopLeft()), withState, shift);
  hit.Test = hit.Pt2 = world;
  return hit;
}

TZWDeHitTest TZWDeCustomEditor::HitTest(TPointF p) const {
  TZWDeHitTest hit = HitAt(p, zwesNone, {});
  hit.Test = hit.Pt2 = p;
  return hit;
}

TZWDeHitTest TZWDeCustomEditor::HitAt(TPointF client, TZWDeEditState withState,
                                      Qt::KeyboardModifiers shift) const {
  TZWDeHitTest hit{.Test = ClientToPage(client)};
  const TLayerBounds bounds = LayerBounds();
  if (bounds.Client.IsEmpty()) return hit;
  hit.HitType = RulerAt(client);
  if (hit.HitType != zwhtNone) return hit;
  if (bounds.Page.Contains(client)) {
    const bool wantsGuides = withState == zwesNone || IsEditMode(withState) ||
                             TZWDeUtils::ShiftToZwShift(shift) == FSelectionRectKeys;
    if (wantsGuides && Has(zwdoShowGuides)) hit.PartIndex = GuideAt(hit.Test);
    hit.HitType = hit.PartIndex < 0 ? zwhtLayer : zwhtGuide;
  }
  if (hit.HitType != zwhtGuide) FindShape(hit);
  return hit;
}

TZWDeHitType TZWDeCustomEditor::RulerAt(TPointF client) const {
  if (!TZWDeUtils::Rect(GetClientRect()).Contains(client)) return zwhtNone;
  const auto thickness = static_cast<float>(FRulers.Thickness());
  if (client.y < thickness)
    return TZWDeUtils::Rect(FRulers.IconRect()).Contains(client) ? zwhtOrientIcon : zwhtRulerHorz;
  return client.x < thickness ? zwhtRulerVert : zwhtNone;
}

int TZWDeCustomEditor::GuideAt(TPointF p) const {
  for (int i = 0; i < FGuides.Count(); ++i) {
    const TZWDeGuide& guide = *FGuides.Items(i);
    const double distance = (guide.IsVertical() ? p.x : p.y) - guide.Position();
    if (std::abs(distance) * GetZoom() <= FHitFuzz) return i;
  }
  return -1;
}

void TZWDeCustomEditor::FindShape(TZWDeHitTest& hit) const {
  const auto fuzz = static_cast<float>(FHitFuzz / GetZoom());
  const auto handleSize = static_cast<float>(FSelectionProps.PointSize() / GetZoom());
  const auto isHit = [&](TZWDeShapeBase& shape, bool selected) {
    const TZWDeShapeHit part = shape.HitTest(hit.Test, fuzz, handleSize, selected, true);
    if (part.Part == TZWDeShapePart::zwspNone) return false;
    // The curve handles of unselected shapes are not visible, so the search ends there without a
    // hit.
    if (!selected && part.Part == TZWDeShapePart::zwspPointControl) return true;
    hit.Shape = &shape;
    hit.HitType = HitTypeOf(part.Part);
    hit.State = selected ? TZWDeShapeHitState::zwhsSelected : TZWDeShapeHitState::zwhsNone;
    hit.PartIndex = part.PartIndex;
    hit.SubIndex = part.SubIndex;
    return true;
  };
  for (TZWDeShapeBase* const shape : Selections()) {
    if (isHit(*shape, true)) return;
  }
  // At any zoom, shapes whose bounds lie up to two units away are tested as well.
  const TRectF around = TRectF::At(hit.Test).Grown(std::max({fuzz, handleSize, 2.0f}));
  for (int i = 0; i < GetLayerCount(); ++i) {
    if (!IsEditable(*GetLayer(i))) continue;
    const std::vector<TZWDeShapeBase*> near = ShapesNear(*GetLayer(i), around);
    for (TZWDeShapeBase* const shape : near | std::views::reverse) {
      if (IsEditable(*shape) && isHit(*shape, false)) return;
    }
  }
}

void TZWDeCustomEditor::FollowMouse() {
  // Within a batch the shapes are not ready for hit tests. The end of the batch calls this again.
  const bool isHovering = FCursorPos && FEditState == zwesNone && !MouseIsDown() && !InUpdate();
  const TZWDeHitTest hit =
      isHovering ? HitAt(TPointF(*FCursorPos), zwesNone, FShift) : TZWDeHitTest();
  const bool isHot = Has(zwdoHottrack) && hit.Shape && hit.State == TZWDeShapeHitState::zwhsNone &&
                     hit.Shape->Has(TZWDeShapeStyle::zwssCanHottrack);
  TZWDeShapeBase* const hot = isHot ? hit.Shape : nullptr;
  const bool isOtherShape = std::exchange(FHotShape, hot) != hot;
  InvalidateOverlay();
  if (const QCursor wanted = GetCurrentCursor(hit); wanted != cursor()) {
    FIsSettingCursor = true;
    const base::ScopeGuard done([this] { FIsSettingCursor = false; });
    setCursor(wanted);
  }
  if (isOtherShape) HotShapeChanged();
}

QCursor TZWDeCustomEditor::GetCurrentCursor(const TZWDeHitTest& hit) {
  if (MouseIsDown()) return FDefaultCursor;
  if (FEditState == zwesRemovePoint) return Qt::UpArrowCursor;
  if (TSet{zwesCreateNew, zwesAddPoint, zwesZoomRect}.Contains(FEditState)) {
    QCursor chosen = FEditState == zwesZoomRect ? FDefaultCursor : Qt::CrossCursor;
    if (OnGetMouseCursor) OnGetMouseCursor(*this, chosen);
    return chosen;
  }
  if (hit.HitType == zwhtGuide)
    return FGuides.Items(hit.PartIndex)->IsVertical() ? Qt::SplitHCursor : Qt::SplitVCursor;
  if (hit.HitType == zwhtShape || hit.HitType == zwhtPoint) return hit.Shape->GetCursor(hit);
  return FDefaultCursor;
}

void TZWDeCustomEditor::CursorChanged() {
  if (FIsSettingCursor) return;
  FDefaultCursor = cursor();
  FollowMouse();
}

void TZWDeCustomEditor::MouseInControlChanged() {
  if (!MouseInControl()) FCursorPos.reset();
  FollowMouse();
}

void TZWDeCustomEditor::GetZelOfficeHint(QPoint point, TzelHintInfo& hint) {
  if (!FShowShapeHint || FEditState != zwesNone) return;
  // The hint describes what is at the cursor's last position, like the cursor's form and the hot
  // shape.
  const TZWDeHitTest hit = HitTest(TPointF(FCursorPos.value_or(TPoint{point.x(), point.y()})));
  IzelOfficeHint* source = nullptr;
  if (hit.HitType == zwhtLayer) source = GetActiveLayer();
  if (hit.HitType == zwhtShape && !IsSelected(hit.Shape)) source = hit.Shape;
  if (hit.HitType == zwhtOrientIcon) source = &FRulers.HorzRuler();
  if (source) source->GetZelOfficeHint(point, hint);
}

}  // namespace orv
