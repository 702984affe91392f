// Replaces references to variables that are still in the data after its escaping, for printers that
// can insert date and time in the middle of a text or barcode.
#pragma once

#include <string>

namespace thermdrv {

struct DriverPdev;

// Replaces each reference by the variable's value, or by the printer's format for a date or time,
// and sets the parameters that templates need for it. Stops before the data would reach `capacity`.
// True when at least one was replaced.
bool ReplaceVariablePlaceholders(DriverPdev& pdev, std::string& data, size_t capacity,
                                 bool isBarcode);

}  // namespace thermdrv
