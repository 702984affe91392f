#include "drawing/editor/undo/shape_finder.h"

#include "drawing/containers/shape_tree.h"

namespace orv {

TZWDeShapeBase* TShapeFinder::Find(uint32_t id) {
  constexpr int kSearchesBeforeIndex = 16;
  if (const auto known = FIndex.find(id); known != FIndex.end()) return known->second;
  TZWDeShapeBase* const found = Search(id);
  // Layers don't count, since they are found quickly without an index.
  if ((!found || found->GetOwner()) && ++FSearches == kSearchesBeforeIndex) {
    for (int i = 0; i < FSurface.GetLayerCount(); ++i) Remember(*FSurface.GetLayer(i));
  }
  return found;
}

TZWDeShapeBase* TShapeFinder::Search(uint32_t id) const {
  for (int i = 0; i < FSurface.GetLayerCount(); ++i) {
    if (FSurface.GetLayer(i)->ID() == id) return FSurface.GetLayer(i);
  }
  for (int i = 0; i < FSurface.GetLayerCount(); ++i) {
    if (TZWDeShapeBase* const shape = FSurface.GetLayer(i)->ShapeByID(id)) return shape;
  }
  return nullptr;
}

void TShapeFinder::Remember(TZWDeShapeBase& shape) {
  ForShapeTree(shape, [this](TZWDeShapeBase& one) { FIndex.emplace(one.ID(), &one); });
}

void TShapeFinder::Forget(TZWDeShapeBase& shape) {
  ForShapeTree(shape, [this](const TZWDeShapeBase& one) { FIndex.erase(one.ID()); });
}

}  // namespace orv
