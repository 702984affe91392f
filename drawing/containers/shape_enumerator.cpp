#include "drawing/containers/shape_enumerator.h"

namespace orv {

bool TShapeEnumerator::MoveNext() {
  if (Break) return false;
  TZWDeShapeBase* const item = FContainer.GetItem(FIndex);
  if (FSubLevels && item && !FInner) {
    const TZWDeContainer* const container = AsContainer(*item);
    if (container && !container->IsPack())
      FInner = std::make_unique<TShapeEnumerator>(*container, true);
  }
  if (FInner && FInner->MoveNext()) return true;
  FInner = nullptr;
  if (FIndex >= FContainer.ItemCount() - 1) return false;
  ++FIndex;
  return true;
}

TZWDeShapeBase* TShapeEnumerator::Current() const {
  return FInner ? FInner->Current() : FContainer.GetItem(FIndex);
}

}  // namespace orv
