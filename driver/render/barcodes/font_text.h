// Applications print barcodes, and send commands, by writing text in special fonts. They may cut
// that text into pieces, so it is collected and joined at the end of the page.
#pragma once

#include <cstdint>

namespace thermdrv {

struct DriverPdev;

// Sends the queued runs of the key, in reading order. Key 2 is the last of a page.
void FlushBarcodeTexts(DriverPdev& pdev, int32_t key);

}  // namespace thermdrv
