// The data of a barcode that the wizard has put together from items, of which the printer fills in
// some.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelBarcode;

// Whether any of the barcode's items shows a field or a query of the printer.
bool RefersToPrinter(const TQLHelper& helper, TzelBarcode& barcode);

// The barcode's data with references to the printer's fields. Defines the auxiliary fields that
// they need.
QString GetWizardContent(TQLHelper& helper, TzelBarcode& barcode);

}  // namespace orv
