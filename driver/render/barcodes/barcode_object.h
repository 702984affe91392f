// Sends the commands for a barcode to the printer, which draws the modules itself.
#pragma once

#include "driver/render/state/record_view.h"
#include "driver/render/state/rect.h"

namespace thermdrv {

struct DriverPdev;

// Adds a barcode to the page. `rect` is in the printer's coordinates, `record` one of the records
// in symbologies/barcode_records.h. False, with nothing written, when the model lacks the barcode
// type or the record or its data is not valid for the type. Throws ShortRecord.
bool DrawBarcodeObject(DriverPdev& pdev, const Rect& rect, RecordView record);

}  // namespace thermdrv
