// Packing and grouping the shapes of a surface, and taking packs and groups apart.
#include <unordered_set>

#include "base/scope_guard.h"
#include "drawing/shapes/shape_guards.h"
#include "drawing/surface/surface.h"

namespace orv {

using enum TZWDeAction;

TZWDeContainer* TZWDeSurface::Join(std::span<TZWDeShapeBase* const> shapes, ContainerPtr made) {
  std::vector<TZWDeShapeBase*> joined;
  std::unordered_set<const TZWDeShapeBase*> known;
  TZWDeLayer* target = nullptr;
  for (TZWDeShapeBase* const shape : shapes) {
    if (!shape || shape->GetSurface() != this || !shape->GetOwner()) continue;
    TZWDeLayer* const layer = shape->GetOwner()->AsLayer();
    if (!layer || !known.insert(shape).second) continue;
    joined.push_back(shape);
    if (!target && !layer->InDestroy()) target = layer;
  }
  if (!target) target = GetActiveLayer();
  if (joined.empty() || !target) return nullptr;

  const TSurfaceUpdate update(*this);
  // The locks make undo record only the joining, not the move of each shape.
  std::vector<TZWDeContainer*> locked{target};
  for (const TZWDeShapeBase* const shape : joined) locked.push_back(shape->GetOwner());
  for (TZWDeContainer* const layer : locked) layer->BeginNotifyLock();
  const base::ScopeGuard unlock([&] {
    for (TZWDeContainer* const layer : locked) layer->EndNotifyLock();
  });

  TZWDeContainer& container = *made;
  const TZWDeAction doing = container.IsPack() ? zwacPacking : zwacGrouping;
  const TZWDeAction done = container.IsPack() ? zwacPacked : zwacGrouped;
  StartAction(container, doing, {});
  NotifyUndo(container, doing, {});
  {
    const TShapeUpdate containerUpdate(container);
    for (TZWDeShapeBase* const shape : joined) container.Add(*shape);
  }
  target->Add(std::move(made));
  EndAction(container, doing, {});

  StartAction(container, done, {});
  NotifyUndo(container, done, {});
  EndAction(container, done, {});
  return &container;
}

TZWDePackage* TZWDeSurface::Pack(std::span<TZWDeShapeBase* const> shapes) {
  return static_cast<TZWDePackage*>(Join(shapes, MakeShape<TZWDePackage>()));
}

TZWDeGroup* TZWDeSurface::Group(std::span<TZWDeShapeBase* const> shapes) {
  return static_cast<TZWDeGroup*>(Join(shapes, MakeShape<TZWDeGroup>()));
}

void TZWDeSurface::Dissolve(TZWDeContainer& container) {
  if (container.GetSurface() != this || !container.GetOwner()) return;
  TZWDeLayer* const layer = container.GetOwner()->AsLayer();
  if (!layer) return;
  const TZWDeAction action = container.IsPack() ? zwacUnpacking : zwacUngrouping;
  // Keeps the container alive until all listeners have been notified.
  ShapePtr dissolved;
  const TSurfaceUpdate update(*this);
  StartAction(container, action, {});
  {
    const TShapeUpdate layerUpdate(*layer);
    const TSkipDefaults skip(*layer);
    const TNotifyLock layerLock(*layer);
    NotifyUndo(container, action, {});
    const TNotifyLock lock(container);
    const TShapeUpdate containerUpdate(container);
    while (container.ItemCount() > 0 && layer->Add(*container.GetItem(0))) {
    }
    if (container.ItemCount() == 0) dissolved = layer->Extract(container);
  }
  EndAction(container, action, {});
}

}  // namespace orv
