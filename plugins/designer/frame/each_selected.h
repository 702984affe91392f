// Changes the selected objects of one class in a single undo step and with one repaint.
#pragma once

#include "drawing/editor/editor.h"
#include "drawing/shapes/shape_guards.h"

namespace orv {

// Adds no undo step if no object of this class is selected.
template <typename T = TZWDeShapeBase, typename F>
void ChangeSelected(TZWDeEditor& editor, F change) {
  if (!editor.SelectionContains<T>()) return;
  const TEditStep step(editor);
  AwaitEach(kChangingShapes, editor.GetSelections(), [&](TZWDeShapeBase* shape) {
    // A reaction to the change of one object may have destroyed the next object.
    T* const object = editor.IsSelected(shape) ? dynamic_cast<T*>(shape) : nullptr;
    if (!object) return;
    const TShapeUpdate update(*shape);
    change(*object);
  });
}

}  // namespace orv
