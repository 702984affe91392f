// Answers a label program's questions about the barcodes that the printer draws by itself. The
// answer is written into the record. Both throw ShortRecord.
#pragma once

#include <cstdint>

#include "driver/render/state/record_view.h"

namespace thermdrv {

struct DriverPdev;

// Heights or data lengths, rotations, ratios and module widths of one type: 1, or -1 for a short
// record or a type that the model lacks.
int32_t QueryBarcodeParams(DriverPdev& pdev, RecordView record);

// Whether PDF417 is drawn natively: 1, or 0 for a record of another length.
int32_t QueryBarcodeSupport(DriverPdev& pdev, RecordView record);

}  // namespace thermdrv
