// The part of a barcode's command that names its symbology, with options and sizes.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelBarcode;

// Returns the command's part with the symbology, such as "CODE128+WS1,15,0.3". Warns the user about
// options that the printer's board does not support.
QString SymbologyPart(TQLHelper& helper, const TzelBarcode& barcode);

}  // namespace orv
