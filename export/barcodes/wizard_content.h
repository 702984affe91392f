// The data of a barcode that consists of items from the barcode wizard. The printer provides the
// values of some items.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelBarcode;

// Returns whether an item of the barcode shows a field or a query of the printer.
bool RefersToPrinter(const TQLHelper& helper, TzelBarcode& barcode);

// The barcode's data with references to the printer's fields. Defines the auxiliary fields that
// they need.
QString GetWizardContent(TQLHelper& helper, TzelBarcode& barcode);

}  // namespace orv
