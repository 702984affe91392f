// Answers requests of a label program about the barcodes that the printer can draw itself. The
// results are written to the record. The functions throw ShortRecord.
#pragma once

#include <cstdint>

#include "driver/render/state/record_view.h"

namespace thermdrv {

struct DriverPdev;

// Writes the limits of a barcode type to the record: heights or data lengths, rotations, ratios and
// module widths. Returns 1, or -1 if the record is too short or the model does not support the
// type.
int32_t QueryBarcodeParams(DriverPdev& pdev, RecordView record);

// Writes into the record whether the printer draws PDF417 by itself. Returns 1, or 0 for a record
// of the wrong length.
int32_t QueryBarcodeSupport(DriverPdev& pdev, RecordView record);

}  // namespace thermdrv
