// The one class of bars that each symbology has.
#pragma once

#include "model/objects/barcodes/parts/barcode_part.h"

namespace orv {

std::unique_ptr<TzelBarcodePart, DestroyShape> CreateBarcodePart(TzelBarcodeType type);
void RegisterBarcodeParts();

}  // namespace orv
