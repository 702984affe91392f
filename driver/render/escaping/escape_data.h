// The step that every text and every barcode's data passes before it becomes part of a command.
#pragma once

#include <string>
#include <string_view>

#include "driver/render/context/driver_pdev.h"

namespace thermdrv {

// By the model's EscapingType. With a Unicode font the data is UTF-16. The data grows as far as it
// must; a label program's reference to a variable stays as it is.
void EscapePrinterData(const DriverPdev& pdev, std::string& data, const DeviceFont* font,
                       int barcodeType = 0);

// Turns the application's characters into the font's. Those that it lacks become blanks, or ESC
// with `keepEscape`. False when the font has no table.
bool TranslateFontChars(const DriverPdev& pdev, std::string& text, const DeviceFont* font,
                        bool keepEscape);

// Whether the data has the form of a reference to a variable. Only a label program can mean one.
bool IsVariableRefData(std::string_view data);

// In this mode of a printer, data stands in a string expression.
bool UseAltEscapingType2(const DeviceState& device);

}  // namespace thermdrv
