// Creates the bars of each symbology, and registers their classes.
#pragma once

#include "model/objects/barcodes/parts/barcode_part.h"

namespace orv {

std::unique_ptr<TzelBarcodePart, DestroyShape> CreateBarcodePart(TzelBarcodeType type);
void RegisterBarcodeParts();

}  // namespace orv
