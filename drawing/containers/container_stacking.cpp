// The order of a container's children, and how the container passes on their notifications.
#include "drawing/containers/container.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

using enum TZWDeAction;

void TZWDeContainer::Move(int from, int to) {
  const auto first = FItems.begin() + std::min(from, to);
  const auto last = FItems.begin() + std::max(from, to) + 1;
  std::rotate(first, from < to ? first + 1 : last - 1, last);
  GetItem(to)->TellArea();
}

void TZWDeContainer::Restack(TZWDeShapeBase& shape, int newIndex, TZWDeAction action) {
  const int index = IndexOf(&shape);
  if (index < 0 || index == newIndex || !GetItem(newIndex)) return;
  const TShapeAction guard(*this, shape, action);
  guard.NotifyUndo();
  DoShapeReordering(index, newIndex);
  Move(index, newIndex);
  DoShapeReordered(index, newIndex);
}

void TZWDeContainer::BringToFront(TZWDeShapeBase& shape) {
  Restack(shape, ItemCount() - 1, zwacBringingFront);
}
void TZWDeContainer::SendToBack(TZWDeShapeBase& shape) {
  Restack(shape, 0, zwacSendingBack);
}
void TZWDeContainer::BringForward(TZWDeShapeBase& shape) {
  Restack(shape, IndexOf(&shape) + 1, zwacBringingForward);
}
void TZWDeContainer::SendBackward(TZWDeShapeBase& shape) {
  Restack(shape, IndexOf(&shape) - 1, zwacSendingBackward);
}

void TZWDeContainer::ReorderShape(int currentIndex, int newIndex) {
  TZWDeShapeBase* const shape = GetItem(currentIndex);
  if (!shape || newIndex < 0) return;
  newIndex = std::min(newIndex, ItemCount() - 1);
  {
    const TShapeAction action(*this, *shape, zwacReorderingShape);
    NotifyUndo(*shape, zwacReorderingShape,
               QString::number(currentIndex) + ';' + QString::number(newIndex));
    DoShapeReordering(currentIndex, newIndex);
    Move(currentIndex, newIndex);
  }
  const TShapeAction action(*this, *shape, zwacReorderedShape);
  DoShapeReordered(currentIndex, newIndex);
}

void TZWDeContainer::DoShapeChanging(TZWDeShapeBase& shape) {
  ShapeChanging(shape);
  Changing();
}

void TZWDeContainer::DoShapeChanged(TZWDeShapeBase& shape) {
  RecalculateBounds(false);
  ContentChanged();
  ShapeChanged(shape);
}

void TZWDeContainer::DoShapeInserted(TZWDeShapeBase& shape) {
  RecalculateBounds(false);
  ShapeInserted(shape);
  if (GetOwner() && !InUpdate()) GetOwner()->DoShapeInserted(shape);
  ContentChanged();
}

void TZWDeContainer::DoShapeRemoved(TZWDeShapeBase& shape) {
  RecalculateBounds(false);
  ShapeRemoved(shape);
  if (GetOwner()) GetOwner()->DoShapeRemoved(shape);
  ContentChanged();
}

void TZWDeContainer::DoShapeCleared(TZWDeShapeBase& container) {
  if (!InUpdate()) {
    ShapeCleared(container);
    if (GetOwner()) GetOwner()->DoShapeCleared(container);
  }
  ContentChanged();
}

void TZWDeContainer::DoShapeReordering(int curIndex, int newIndex) {
  ShapeReordering(curIndex, newIndex);
  Changing();
}

void TZWDeContainer::DoShapeReordered(int curIndex, int newIndex) {
  if (!InUpdate()) {
    ShapeReordered(curIndex, newIndex);
    if (GetOwner()) GetOwner()->DoShapeReordered(curIndex, newIndex);
  }
  ContentChanged();
}

void TZWDeContainer::ShapeRemoved(TZWDeShapeBase& shape) {
  if (GetOwner()) GetOwner()->ShapeRemoved(shape);
}
void TZWDeContainer::ShapeCleared(TZWDeShapeBase& container) {
  if (GetOwner()) GetOwner()->ShapeCleared(container);
}
void TZWDeContainer::ShapeReordered(int curIndex, int newIndex) {
  if (GetOwner()) GetOwner()->ShapeReordered(curIndex, newIndex);
}

}  // namespace orv
