// Answers a label program's questions about the barcodes that the printer draws by itself. The
// answer is written into the record. The functions throw ShortRecord.
#pragma once

#include <cstdint>

#include "driver/render/state/record_view.h"

namespace thermdrv {

struct DriverPdev;

// Writes the limits of one barcode type into the record: heights or data lengths, rotations, ratios
// and module widths. Returns 1, or -1 for a short record or a type that the model lacks.
int32_t QueryBarcodeParams(DriverPdev& pdev, RecordView record);

// Writes into the record whether the printer draws PDF417 by itself. Returns 1, or 0 for a record
// of the wrong length.
int32_t QueryBarcodeSupport(DriverPdev& pdev, RecordView record);

}  // namespace thermdrv
