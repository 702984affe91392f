// The part of a barcode's command that names its symbology, with options and sizes.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelBarcode;

// Gives, for example, "CODE128+WS1,15,0.3". Warns the user of an option that the printer's board
// lacks.
QString SymbologyPart(TQLHelper& helper, const TzelBarcode& barcode);

}  // namespace orv
