// Finds layers and shapes of a surface by their identifiers while undo adds and removes some.
#pragma once

#include <unordered_map>

#include "drawing/surface/surface.h"

namespace orv {

class TShapeFinder {
 public:
  explicit TShapeFinder(const TZWDeSurface& surface) : FSurface(surface) {}

  // Finds a shape, null for none. After a few searches through all shapes, it builds an index.
  TZWDeShapeBase* Find(uint32_t id);
  // Add a shape to the index, or remove it, together with its members. Every shape that leaves the
  // surface has to be removed.
  void Remember(TZWDeShapeBase& shape);
  void Forget(TZWDeShapeBase& shape);

 private:
  TZWDeShapeBase* Search(uint32_t id) const;

  const TZWDeSurface& FSurface;
  std::unordered_map<uint32_t, TZWDeShapeBase*> FIndex;
  int FSearches = 0;
};

}  // namespace orv
