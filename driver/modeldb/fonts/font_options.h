// The sizes and encodings in which a device font is offered.
#pragma once

#include <string_view>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct DriverDevMode;

// Reads expansion factors such as "1,2,4" or "1..10"; unused places become 255. Returns false when
// the text is no such list.
bool ParseExpansionList(std::string_view text, uint8_t (&factors)[kFontExpansions]);

// Counts the factors before the first 255, which marks an unused place.
int16_t CountExpansions(const uint8_t (&factors)[kFontExpansions]);

// Sets 1 as the only expansion factor of a font that does not scale, so it is offered in its own
// size.
void OfferInOwnSize(DeviceFont& font);

// Whether the printer accepts Unicode text with these settings; some do so only in one of their
// modes.
bool TakesUnicode(const PrinterModel& model, const DriverDevMode* devMode);

}  // namespace thermdrv
