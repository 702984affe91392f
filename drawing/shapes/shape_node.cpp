#include "drawing/shapes/shape_node.h"

#include <limits>

#include "drawing/shapes/shape_guards.h"
#include "drawing/shapes/shape_owner.h"
#include "drawing/shapes/shape_surface.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

// An empty extent: uniting it with any rectangle gives that rectangle.
constexpr float kFar = std::numeric_limits<float>::max();
constexpr TRectF kNowhere(kFar, kFar, -kFar, -kFar);

}  // namespace

TShapeNode::TShapeNode(TZWDeShapeBase& self)
    : TWatchedShape(self), FSelf(self), FExtent(kNowhere) {}

void DestroyShape::operator()(TZWDeShapeBase* shape) const {
  shape->Destroy();
}

void TShapeNode::Destroy() {
  if (FDestroying) return;
  FDestroying = true;
  LeaveHolder();
  NotifyDestroy();
  Dissolve();
  delete this;
}

void TShapeNode::LeaveHolder() {
  if (FOwner) FOwner->Extract(Self()).release();
}

void TShapeNode::SetSurface(TShapeSurface* surface) {
  if (FSurface && FExtent != kNowhere) FSurface->AreaChanged(FExtent);
  FExtent = kNowhere;
  FExtentKnown = false;
  FSurface = surface;
}

TZWDeContainer* TShapeNode::GetOwner() const {
  return FOwner ? &FOwner->Container() : nullptr;
}

TZWDeLayer* TShapeNode::GetLayer() const {
  for (TShapeOwner* owner = FOwner; owner; owner = owner->FOwner) {
    if (TZWDeLayer* const layer = owner->AsLayer()) return layer;
  }
  return nullptr;
}

bool TShapeNode::IsParent(const TZWDeShapeBase* shape) const {
  const TZWDeShapeBase* owner = FOwner;
  while (owner && owner != shape) owner = owner->FOwner;
  return owner != nullptr;
}

int TShapeNode::GetIndex() const {
  return FOwner ? FOwner->IndexOf(&FSelf) : -1;
}

void TShapeNode::SetVisible(bool value) {
  if (value == FVisible) return;
  const TShapeAction action(Self(), TZWDeAction::zwacChanging, u"Visible"_s);
  action.NotifyUndo();
  FVisible = value;
  Changed(true);
  if (FSurface) FSurface->RefineSelections();
}

void TShapeNode::SetLocked(bool value) {
  if (value == FLocked) return;
  {
    const TShapeAction action(Self(), TZWDeAction::zwacChanging, u"Locked"_s);
    action.NotifyUndo();
    FLocked = value;
    Changed();
  }
  if (FSurface) FSurface->RefineSelections();
}

void TShapeNode::BeginUpdate() {
  if (FBatch.Begin()) FActionList.Clear();
  DoBeginUpdate();
}

void TShapeNode::EndUpdate() {
  DoEndUpdate();
  if (FBatch.End() && FChangeCount > 0) Report(false);
}

void TShapeNode::ResetChanges() {
  FChangeCount = 0;
  FForced = false;
}

void TShapeNode::Changing() {
  if (FDestroying) return;
  DoChanging();
  if (FOwner) FOwner->DoShapeChanging(Self());
  NotifyChanging();
}

void TShapeNode::Changed(bool force) {
  FLookChanged = true;
  Report(force);
}

void TShapeNode::ContentChanged() {
  Report(false);
}

void TShapeNode::Report(bool force) {
  if (FDestroying) return;
  FExtentKnown = false;
  FForced = FForced || force;
  try {
    if (InUpdate()) {
      ++FChangeCount;
    } else {
      Deliver();
    }
  } catch (...) {
    NotifyChanged();
    throw;
  }
  NotifyChanged();
}

void TShapeNode::Deliver() {
  const bool isForced = std::exchange(FForced, false);
  if (!FVisible && !isForced) return;
  FChangeCount = 0;
  UpdateRegion();
  DoChanged(isForced);
  if (std::exchange(FLookChanged, false)) TellArea();
  PassChangeOn();
}

void TShapeNode::PassChangeOn() {
  if (FOwner) FOwner->DoShapeChanged(Self());
}

void TShapeNode::RefreshExtent() {
  // The surface may still show the shape in its old place, so that area is included.
  FExtent = FExtent.United(CalculateExtent());
  FExtentKnown = !InUpdate();
}

void TShapeNode::TellArea() {
  const TRectF before = std::exchange(FExtent, kNowhere);
  FExtentKnown = false;
  if (!FSurface) return;
  if (before != kNowhere) FSurface->AreaChanged(before);
  // This is needed for a hidden shape too: its children may have been painted since its extent was
  // last used.
  if (Extent() != before) FSurface->AreaChanged(FExtent);
}

void TShapeNode::StartAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  FActionList.Add(action, propName);
  if (PassesActions()) FOwner->StartAction(shape, action, propName);
}

void TShapeNode::EndAction(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  if (PassesActions()) FOwner->EndAction(shape, action, propName);
}

void TShapeNode::NotifyUndo(TZWDeShapeBase& shape, TZWDeAction action, const QString& propName) {
  if (PassesActions()) FOwner->NotifyUndo(shape, action, propName);
}

}  // namespace orv
