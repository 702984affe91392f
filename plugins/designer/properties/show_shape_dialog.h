// Opens the properties dialog, in which the user edits one label object or the settings of a new
// data widget. OK is one step of undo.
#pragma once

#include "drawing/editor/editor.h"
#include "model/document/objects_db.h"
#include "packages/framework/forms/form.h"
#include "plugins/designer/properties/page/page_choice.h"

namespace orv {

struct TShapeDlgResult {
  bool IsOK() const { return ModalResult == TModalResult::mrOk; }

  // mrCancel also for an object that has no pages; the dialog is not shown then.
  TModalResult ModalResult = TModalResult::mrCancel;
  // The edited object. If the user has changed the symbology of a barcode, this is a new barcode.
  // If the passed barcode was on a layer, it has been deleted.
  TZWDeShapeBase* Object = nullptr;
  bool BarCodeRecreated = false;
  // Owns Object if nothing else does. This is either a new widget after OK, which the caller copies
  // into the document, or the replacement of a barcode that is not yet on a layer.
  ShapePtr NewObject;
};

// Without an object, `newObjectType` is the type of the widget to create. The last opened page is
// shown again if it fits `page`, unless `forcePage` is set. The dialog is created once, and exists
// as long as the window of `parent`.
TShapeDlgResult ShowShapeDlg(QWidget* parent, TZWDeEditor& editor, TzelObjectsDB& document,
                             TZWDeShapeBase* object, TSDPageSelect page,
                             TzelLayoutObject newObjectType = TzelLayoutObject::zelText,
                             bool forcePage = false);

}  // namespace orv
