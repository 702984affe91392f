// Iterates over the shapes of a container, each container before its children. The children of a
// pack are visited only when the iteration starts at that pack.
#pragma once

#include "drawing/containers/container.h"

namespace orv {

class ORVDRAWENGR_EXPORT TShapeEnumerator {
 public:
  // Without `subLevels`, visits only the container's own children.
  TShapeEnumerator(const TZWDeContainer& container, bool subLevels)
      : FContainer(container), FSubLevels(subLevels) {}

  // Moves to the next shape. It has to be called before the first one too.
  bool MoveNext();
  TZWDeShapeBase* Current() const;

  // Set this to end the iteration.
  bool Break = false;

 private:
  const TZWDeContainer& FContainer;
  bool FSubLevels;
  int FIndex = -1;
  std::unique_ptr<TShapeEnumerator> FInner;
};

}  // namespace orv
