// Finds the layers and shapes of a surface by their identifiers, while they come and go.
#pragma once

#include <unordered_map>

#include "drawing/surface/surface.h"

namespace orv {

class TShapeFinder {
 public:
  explicit TShapeFinder(const TZWDeSurface& surface) : FSurface(surface) {}

  // Null for none. The first few are searched for; then an index is worth its cost.
  TZWDeShapeBase* Find(uint32_t id);
  // Each with what it holds. Every shape that leaves the surface has to be forgotten.
  void Remember(TZWDeShapeBase& shape);
  void Forget(TZWDeShapeBase& shape);

 private:
  TZWDeShapeBase* Search(uint32_t id) const;

  const TZWDeSurface& FSurface;
  std::unordered_map<uint32_t, TZWDeShapeBase*> FIndex;
  int FSearches = 0;
};

}  // namespace orv
