// Loads the fonts of a model. A resident font appears once for each of its code pages that the user
// has selected.
#pragma once

#include <string>

#include "driver/modeldb/model/printer_model.h"
#include "platform/devmode.h"

namespace thermdrv {

// Adds every font that the printer offers: resident ones, those of memory cards, barcode fonts and
// command fonts. False when one of them is not described well enough.
bool LoadModelFonts(PrinterModel& model, const std::string& section, int block,
                    const platform::DEVMODEW* devMode);

}  // namespace thermdrv
