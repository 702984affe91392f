// Applications print barcodes, and send commands, by writing text in special fonts. They may cut
// that text into pieces, so it is collected and joined at the end of the page.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

// Sends the collected texts with this TextRunKey, in reading order. kAfterEndPage is the last key
// of a page: it also drops all texts that are left.
void FlushBarcodeTexts(DriverPdev& pdev, int32_t key);

}  // namespace thermdrv
