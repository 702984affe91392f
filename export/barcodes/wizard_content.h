// The data of a barcode that the wizard has put together from items, of which the printer fills in
// some.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelBarcode;

// Whether any item follows a field or a query of the printer.
bool RefersToPrinter(const TQLHelper& helper, TzelBarcode& barcode);

// Defines the auxiliary fields that it needs.
QString GetWizardContent(TQLHelper& helper, TzelBarcode& barcode);

}  // namespace orv
