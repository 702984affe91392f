// The printer draws barcodes itself, from a command that names the symbology and the data.
#pragma once

#include "export/run/helper.h"

namespace orv {

class TzelBarcode;

namespace TQBarcode {

// It cannot invert the stacked and two-dimensional ones.
bool NeedsToBeGraphic(const TzelBarcode& barcode);
// Warns of one that the printer's board does not know.
bool CheckBCAvailability(TQLHelper& helper, const TzelBarcode& barcode);

void toQuillan(TQLHelper& helper, TzelBarcode& barcode, bool colorLayer);

}  // namespace TQBarcode
}  // namespace orv
