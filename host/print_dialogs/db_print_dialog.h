// Shows the records of a document's active dataset in a grid.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelDocument;
struct TzelPrintQty;

// Lets the user select records and set their quantities. The initial values are those of the
// request. If the result is mrOk, the request's RecordQtyList contains the selection.
TModalResult ShowDBPrintDialog(QWidget& owner, THostSettings& settings, TzelDocument& document,
                               TzelPrintQty& qty);

// Shows the records in a window that is not modal and only for viewing. The owner has one such
// window, which closes with the document.
void ShowDBPrintDialogResults(QWidget& owner, THostSettings& settings, TzelDocument& document);

}  // namespace orv
