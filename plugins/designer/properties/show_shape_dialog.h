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
  // The edited object. When its symbology was changed, that is another barcode than the one that
  // was passed in; on a layer the old one is gone by now.
  TZWDeShapeBase* Object = nullptr;
  bool BarCodeRecreated = false;
  // Holds Object where nothing else does: a new widget after OK, for the caller to copy into the
  // one that it adds, or the replacement of a barcode that lies on no layer yet.
  ShapePtr NewObject;
};

// Without an object, `newObjectType` tells which widget to make. The page that was open last stays
// open if it goes with `page`, unless `forcePage` is set. The dialog is made once, and lives as
// long as the window of `parent`.
TShapeDlgResult ShowShapeDlg(QWidget* parent, TZWDeEditor& editor, TzelObjectsDB& document,
                             TZWDeShapeBase* object, TSDPageSelect page,
                             TzelLayoutObject newObjectType = TzelLayoutObject::zelText,
                             bool forcePage = false);

}  // namespace orv
