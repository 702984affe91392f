// The dialog in which the user edits the lines of a block of printer code.
#pragma once

#include "packages/framework/forms/shape_editor.h"

namespace orv {

class TframeEditor;

// Makes the dialog the editor of TzelRuvo objects. The class TzelRuvo must already be registered.
void RegisterRuvoEditor();

class TfrmRuvoEditor : public TBaseShapeEditor {
  Q_OBJECT

 public:
  explicit TfrmRuvoEditor(QWidget* parent);

 protected:
  void SetShape(const TZWDeShapeBase& shape) override;
  void UpdateShape(TZWDeShapeBase& shape) override;

 private:
  TframeEditor* FEditor;
};

}  // namespace orv
