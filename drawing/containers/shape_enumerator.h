// Walks the shapes of a container, each container before what it holds. It looks into a pack only
// when the walk begins there.
#pragma once

#include "drawing/containers/container.h"

namespace orv {

class ORVDRAWENGR_EXPORT TShapeEnumerator {
 public:
  // Without `subLevels` only the container's own children.
  TShapeEnumerator(const TZWDeContainer& container, bool subLevels)
      : FContainer(container), FSubLevels(subLevels) {}

  // Has to be called before the first shape too.
  bool MoveNext();
  TZWDeShapeBase* Current() const;

  // Set it to end the walk.
  bool Break = false;

 private:
  const TZWDeContainer& FContainer;
  bool FSubLevels;
  int FIndex = -1;
  std::unique_ptr<TShapeEnumerator> FInner;
};

}  // namespace orv
