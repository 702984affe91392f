#include "drawing/changes/shape_notifier.h"

namespace orv {

void TWatchedShape::NotifyChanging() {
  FNotifiers.ForEach(
      [this](TZWDeShapeNotifier& notifier) { notifier.Fire(notifier.OnChanging, *this); });
}

void TWatchedShape::NotifyChanged() {
  FNotifiers.ForEach(
      [this](TZWDeShapeNotifier& notifier) { notifier.Fire(notifier.OnChange, *this); });
}

void TWatchedShape::NotifyDestroy() {
  FGone = true;
  while (TZWDeShapeNotifier* const notifier = FNotifiers.At(FNotifiers.Count() - 1)) {
    notifier->UnregisterShape(*this);
    notifier->Fire(notifier->OnDestroy, *this);
  }
}

void TZWDeShapeNotifier::RegisterShape(TWatchedShape& shape) {
  if (!shape.FGone && FShapes.Add(shape)) shape.FNotifiers.Add(*this);
}

void TZWDeShapeNotifier::UnregisterShape(TWatchedShape& shape) {
  if (FShapes.Remove(shape)) shape.FNotifiers.Remove(*this);
}

void TZWDeShapeNotifier::UnregisterAll() {
  while (TWatchedShape* const shape = FShapes.At(Count() - 1)) UnregisterShape(*shape);
}

TZWDeShapeBase* TZWDeShapeNotifier::Shapes(int index) const {
  const TWatchedShape* const shape = FShapes.At(index);
  return shape ? &shape->FShape : nullptr;
}

}  // namespace orv
