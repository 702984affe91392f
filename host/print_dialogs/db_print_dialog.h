// Shows the records of a document's active dataset in a grid.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelDocument;
struct TzelPrintQty;

// Lets the user tick records and set their quantities, which start from those of the request. On
// mrOk, the choice is in the request's RecordQtyList.
TModalResult ShowDBPrintDialog(QWidget& owner, THostSettings& settings, TzelDocument& document,
                               TzelPrintQty& qty);

// Shows the records in a window that is not modal and only for viewing. The owner has one such
// window, which closes with the document.
void ShowDBPrintDialogResults(QWidget& owner, THostSettings& settings, TzelDocument& document);

}  // namespace orv
