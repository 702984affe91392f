// Opens the dialog that fits an object of a label.
#pragma once

#include "drawing/editor/editor.h"
#include "plugins/designer/properties/show_shape_dialog.h"

namespace orv {

class TzelText;

// Opens the object's own editor if its class has one, or else the properties dialog at the object's
// page. If Shift is held, opens the dialog of the data widget that the object follows.
void DoEdit(TZWDeEditor& editor, TzelObjectsDB& document, TZWDeShapeBase* shape);

// The page with the settings that only this kind of object has, or std::nullopt if the object has
// no properties dialog.
std::optional<TSDPageSelect> PageOf(const TZWDeShapeBase& shape);
// Shows a warning when no barcode can be built from the entered value, or when the barcode contains
// a different number.
void CheckBarcode(QWidget& parent, TZWDeShapeBase& barcode);
// Warns when the text's font lacks some of its characters.
void CheckText(QWidget& parent, const TzelText& text);
// Opens the properties dialog at `page`. After OK, checks a barcode with CheckBarcode and a text
// with CheckText.
void EditAtPage(TZWDeEditor& editor, TzelObjectsDB& document, TZWDeShapeBase& shape,
                TSDPageSelect page, bool forcePage = false);

}  // namespace orv
