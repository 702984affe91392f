// Tells the printer to draw a barcode. The driver never draws the modules itself.
#pragma once

#include "driver/render/state/record_view.h"
#include "driver/render/state/rect.h"

namespace thermdrv {

struct DriverPdev;

// The rectangle is in the printer's coordinates, the record one of symbologies/barcode_records.h.
// False, and nothing written, when the model lacks the type or the record does not suit it. Throws
// ShortRecord.
bool DrawBarcodeObject(DriverPdev& pdev, const Rect& rect, RecordView record);

}  // namespace thermdrv
