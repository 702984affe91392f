// Escapes the data of texts and barcodes before it becomes part of a command.
#pragma once

#include <string>
#include <string_view>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// Escapes `data` in place, as the model's EscapingType requires. For a Unicode font, `data` is
// UTF-16. A label program's reference to a variable stays as it is.
void EscapePrinterData(const DriverPdev& pdev, std::string& data, const DeviceFont* font,
                       int barcodeType = 0);

// Converts the text to the font's character codes. Characters that the font lacks become blanks, or
// ESC with `keepEscape`. False when the font has no conversion table.
bool TranslateFontChars(const DriverPdev& pdev, std::string& text, const DeviceFont* font,
                        bool keepEscape);

// Returns whether the data has the form of a reference to a variable. Only data of a label program
// can be one.
bool IsVariableRefData(std::string_view data);

// Returns whether the printer is in a mode in which data is part of a string expression.
bool UseAltEscapingType2(const DeviceState& device);

}  // namespace thermdrv
