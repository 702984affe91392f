// Shows the records of a document's active dataset in a grid.
#pragma once

#include "packages/framework/forms/form.h"

namespace orv {

class THostSettings;
class TzelDocument;
struct TzelPrintQty;

// The user ticks records and gives them quantities, which start from the request's. With mrOk they
// are in its RecordQtyList.
TModalResult ShowDBPrintDialog(QWidget& owner, THostSettings& settings, TzelDocument& document,
                               TzelPrintQty& qty);

// Only to look at, and not modal. The owner has one such window, which closes with the document.
void ShowDBPrintDialogResults(QWidget& owner, THostSettings& settings, TzelDocument& document);

}  // namespace orv
