// The base of dialogs that are registered as the editor of a class of shapes.
#pragma once

#include "packages/framework/forms/ok_cancel_form.h"

namespace orv {

class TZWDeShapeBase;

class ZELCOREPLUGINFRAMEWORK_EXPORT TBaseShapeEditor : public TzelOKCancelForm {
  Q_OBJECT

 public:
  using TzelOKCancelForm::TzelOKCancelForm;

  // Lets the user edit the shape. The shape is not used after this function has returned.
  TModalResult ShowEditor(TZWDeShapeBase& shape);

 protected:
  // Fills the controls from the shape.
  virtual void SetShape(const TZWDeShapeBase& shape) = 0;
  // Writes the controls' values into the shape after OK, inside one batch of the shape.
  virtual void UpdateShape(TZWDeShapeBase& shape) = 0;

  bool OnOKButtonClick() override;

 private:
  TZWDeShapeBase* FShape = nullptr;
};

}  // namespace orv
