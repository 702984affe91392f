#include "packages/framework/forms/shape_editor.h"

#include <QScopedValueRollback>

#include "drawing/shapes/shape_guards.h"

namespace orv {

TModalResult TBaseShapeEditor::ShowEditor(TZWDeShapeBase& shape) {
  if (isVisible()) return TModalResult::mrClose;
  const QScopedValueRollback editing(FShape, &shape);
  SetShape(shape);
  return ShowModal();
}

bool TBaseShapeEditor::OnOKButtonClick() {
  const TShapeUpdate update(*FShape);
  UpdateShape(*FShape);
  return true;
}

}  // namespace orv
