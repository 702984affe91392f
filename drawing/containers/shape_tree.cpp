#include "drawing/containers/shape_tree.h"

#include "drawing/containers/layer.h"
#include "drawing/shapes/registry/shape_registry.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {
namespace {

// Returns false when `change` has destroyed the shape.
template <typename F>
bool Survives(TZWDeShapeBase& shape, F change) {
  TZWDeShapeNotifier watch;
  watch.RegisterShape(shape);
  change();
  return watch.Count() > 0;
}

void AnnounceMembers(TZWDeLayer& layer, const TZWDeShapeBase& shape) {
  for (size_t i = 0; i < MembersOf(shape).size();) {
    TZWDeShapeBase& member = *MembersOf(shape)[i];
    if (!Survives(member, [&] { layer.DoShapeInserted(member); })) continue;
    AnnounceMembers(layer, member);
    ++i;
  }
}

}  // namespace

std::span<const ShapePtr> MembersOf(const TZWDeShapeBase& shape) {
  if (!shape.Has(TZWDeShapeStyle::zwssIsContainer)) return {};
  const auto* const container = dynamic_cast<const TZWDeContainer*>(&shape);
  return container ? container->Items() : std::span<const ShapePtr>();
}

int LevelsOf(const TZWDeShapeBase& shape) {
  int levels = 0;
  for (const ShapePtr& member : MembersOf(shape)) levels = std::max(levels, LevelsOf(*member));
  return levels + shape.Has(TZWDeShapeStyle::zwssIsContainer);
}

void SaveShapeTree(const TZWDeShapeBase& shape, pugi::xml_node node) {
  pugi::xml_node members = SaveShapeAlone(shape, node);
  for (const ShapePtr& member : MembersOf(shape)) SaveShapeTree(*member, members.append_child("o"));
}

pugi::xml_node SaveShapeAlone(const TZWDeShapeBase& shape, pugi::xml_node node) {
  node.append_attribute("Class") = shape.ClassName();
  shape.SaveToXML(node);
  return MembersOf(shape).empty() ? pugi::xml_node() : node.append_child("os");
}

ShapePtr LoadShapeTree(pugi::xml_node node, const TShapeLoader& load) {
  const TZWDeShapeClass* const kind =
      TZWDeRegister::FindShape(QString::fromUtf8(node.attribute("Class").value()));
  ShapePtr shape = kind ? kind->Create() : nullptr;
  if (!shape) return nullptr;
  const TShapeUpdate update(*shape);
  load(*shape, node);
  if (!shape->Has(TZWDeShapeStyle::zwssIsContainer)) return shape;
  if (TZWDeContainer* const container = AsContainer(*shape)) {
    for (const pugi::xml_node member : node.child("os").children("o"))
      container->Add(LoadShapeTree(member, load));
    container->RecalculateBounds(true);
  }
  return shape;
}

TZWDeShapeBase* InsertShapeTree(TZWDeContainer& owner, int index, ShapePtr shape) {
  if (!shape) return nullptr;
  TZWDeShapeBase& inserted = *shape;
  if (!Survives(inserted, [&] { owner.Insert(index, std::move(shape)); }) || shape) return nullptr;
  if (TZWDeLayer* const layer = inserted.GetLayer()) {
    // Changes that the layer makes to the members are a part of the insertion.
    const TNotifyLock lock(inserted);
    AnnounceMembers(*layer, inserted);
  }
  return &inserted;
}

}  // namespace orv
