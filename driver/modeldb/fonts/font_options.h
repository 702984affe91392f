// The sizes and encodings in which a device font is offered.
#pragma once

#include <string_view>

#include "driver/modeldb/model/printer_model.h"

namespace thermdrv {

struct DriverDevMode;

// Reads expansion factors such as "1,2,4" or "1..10" into the 15 places, the rest being 255. False,
// and all of them 255, when the text is no such list.
bool ParseExpansionList(std::string_view text, uint8_t (&factors)[kFontExpansions]);

// The factors in front of the first 255.
int16_t CountExpansions(const uint8_t (&factors)[kFontExpansions]);

// For a font that does not scale and has no other sizes.
void OfferInOwnSize(DeviceFont& font);

// Some printers take Unicode text only in one of their modes.
bool TakesUnicode(const PrinterModel& model, const DriverDevMode* devMode);

}  // namespace thermdrv
