// Opens the dialog that fits an object of a label.
#pragma once

#include "drawing/editor/editor.h"
#include "plugins/designer/properties/show_shape_dialog.h"

namespace orv {

class TzelText;

// The object's own editor if its class has one, else the properties dialog at the object's page.
// With Shift held, that of the data widget which the object follows.
void DoEdit(TZWDeEditor& editor, TzelObjectsDB& document, TZWDeShapeBase* shape);

// The page that shows what is special about the object. Nothing for one without a dialog.
std::optional<TSDPageSelect> PageOf(const TZWDeShapeBase& shape);
// Tells when a barcode cannot be built from what was entered, or holds another number.
void CheckBarcode(QWidget& parent, TZWDeShapeBase& barcode);
// Tells which characters the text's font lacks.
void CheckText(QWidget& parent, const TzelText& text);
// With these checks afterwards.
void EditAtPage(TZWDeEditor& editor, TzelObjectsDB& document, TZWDeShapeBase& shape,
                TSDPageSelect page, bool forcePage = false);

}  // namespace orv
