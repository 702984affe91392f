#include "drawing/containers/container.h"

#include "drawing/containers/layer.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

using enum TZWDeAction;

TZWDeContainer* AsContainer(TZWDeShapeBase& shape) {
  return dynamic_cast<TZWDeContainer*>(&shape);
}

TZWDeContainer::TZWDeContainer() {
  StoreShapeStyle(ShapeStyle() - TZWDeShapeStyle::zwssUsesPen + TZWDeShapeStyle::zwssIsContainer);
}

TZWDeShapeBase* TZWDeContainer::GetItem(int index) const {
  return index >= 0 && index < ItemCount() ? FItems[static_cast<size_t>(index)].get() : nullptr;
}

int TZWDeContainer::IndexOf(const TZWDeShapeBase* shape) const {
  if (!shape || shape->FOwner != this) return -1;
  // The shape is seldom far from its last known index, or from the front while all are being
  // removed, so the search spreads from both.
  const int last = std::min(shape->FLastIndex, ItemCount() - 1);
  for (int distance = 0; distance < ItemCount(); ++distance) {
    for (const int index : {last - distance, last + distance, distance}) {
      if (GetItem(index) == shape) return shape->FLastIndex = index;
    }
  }
  return -1;
}

bool TZWDeContainer::Exists(const TZWDeShapeBase* shape) const {
  return shape && shape->IsParent(this);
}

bool TZWDeContainer::CanInsertShape(const TZWDeShapeBase& shape) const {
  return &shape != this && shape.GetOwner() != this && !dynamic_cast<const TZWDeLayer*>(&shape);
}

bool TZWDeContainer::Accepts(const TZWDeShapeBase& shape) const {
  return !IsParent(&shape) && CanInsertShape(shape);
}

void TZWDeContainer::TakeIn(int index, ShapePtr shape) {
  TZWDeShapeBase& taken = *shape;
  FItems.insert(FItems.begin() + index, std::move(shape));
  taken.FOwner = this;
  taken.FLastIndex = index;
  taken.SetSurface(GetSurface());
  taken.TellArea();
}

bool TZWDeContainer::Add(ShapePtr&& shape) {
  return Insert(ItemCount(), std::move(shape));
}

bool TZWDeContainer::Add(TZWDeShapeBase& shape) {
  return shape.GetOwner() && Accepts(shape) && Add(shape.GetOwner()->Extract(shape));
}

bool TZWDeContainer::Accepts(int index, const TZWDeShapeBase& shape) const {
  return index >= 0 && index <= ItemCount() && Accepts(shape);
}

bool TZWDeContainer::Insert(int index, ShapePtr&& shape) {
  if (!shape || !Accepts(index, *shape)) return false;
  TZWDeShapeBase& inserted = *shape;
  {
    const TShapeAction action(*this, zwacInserting);
    action.NotifyUndo();
    TakeIn(index, std::move(shape));
  }
  const TShapeAction action(*this, zwacInserted);
  DoShapeInserted(inserted);
  // A listener may have removed the shape again.
  if (GetItem(index) == &inserted || std::ranges::count(FItems, &inserted, &ShapePtr::get) > 0)
    NotifyUndo(inserted, zwacInserted, {});
  return true;
}

bool TZWDeContainer::Insert(int index, TZWDeShapeBase& shape) {
  return shape.GetOwner() && Accepts(index, shape) &&
         Insert(index, shape.GetOwner()->Extract(shape));
}

ShapePtr TZWDeContainer::Extract(TZWDeShapeBase& shape) {
  const int index = IndexOf(&shape);
  if (index < 0) return nullptr;
  ShapePtr extracted;
  {
    const TShapeAction action(*this, zwacRemoving);
    action.NotifyUndo();
    NotifyUndo(shape, zwacRemoved, {});
    extracted = std::move(FItems[static_cast<size_t>(index)]);
    FItems.erase(FItems.begin() + index);
    shape.FOwner = nullptr;
    shape.SetSurface(nullptr);
  }
  const TShapeAction action(*this, shape, zwacRemoved);
  DoShapeRemoved(shape);
  return extracted;
}

void TZWDeContainer::Remove(TZWDeShapeBase& shape) {
  if (shape.GetOwner() == this) shape.Destroy();
}

void TZWDeContainer::Delete(int index) {
  if (TZWDeShapeBase* const shape = GetItem(index)) Remove(*shape);
}

void TZWDeContainer::Clear() {
  if (FItems.empty() && GetPointCount() == 0) return;
  const TShapeAction action(*this, zwacClearing);
  action.NotifyUndo();
  {
    const TShapeUpdate update(*this);
    const TNotifyLock lock(*this);
    Changed();
    while (!FItems.empty()) {
      const ShapePtr shape = std::move(FItems.back());
      FItems.pop_back();
      shape->FOwner = nullptr;
      shape->SetSurface(nullptr);
      DoShapeRemoved(*shape);
    }
    ClearPoints();
  }
  DoShapeCleared(*this);
}

void TZWDeContainer::SetSurface(TShapeSurface* surface) {
  TZWDeShapeBase::SetSurface(surface);
  for (const ShapePtr& item : FItems) item->SetSurface(surface);
}

TZWDeShapeBase* TZWDeContainer::ShapeByID(uint32_t id) const {
  for (const ShapePtr& item : FItems) {
    if (item->ID() == id) return item.get();
    if (TZWDeShapeBase* const found = item->ShapeByID(id)) return found;
  }
  return nullptr;
}

TZWDeShapeBase* TZWDeContainer::ShapeByName(const QString& name) const {
  if (name.isEmpty()) return nullptr;
  for (const ShapePtr& item : FItems) {
    if (item->Name() == name) return item.get();
    const TZWDeContainer* const container = AsContainer(*item);
    if (!container || container->IsPack()) continue;
    if (TZWDeShapeBase* const found = container->ShapeByName(name)) return found;
  }
  return nullptr;
}

TZWDeShapeBase* TZWDeContainer::ShapeAtPos(TPointF p, float fuzz, bool editing) const {
  for (const ShapePtr& item : FItems) {
    // The cached extent rules out most shapes quickly.
    if (item->Visible() && item->Extent().Contains(p) && item->GetBounds().Contains(p) &&
        (item->Has(TZWDeShapeStyle::zwssIsContainer) || item->PointOnShape(p, fuzz, editing)))
      return item.get();
  }
  return nullptr;
}

}  // namespace orv
