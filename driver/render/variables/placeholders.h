// References to variables that are left in data after it was escaped, for printers that read their
// clock in the middle of a text or barcode.
#pragma once

#include <string>

namespace thermdrv {

struct DriverPdev;

// Replaces each by its variable's value, a picture by the printer's format, and sets the parameters
// through which templates learn of them. Stops before the data would reach the capacity. True when
// one was replaced.
bool ReplaceVariablePlaceholders(DriverPdev& pdev, std::string& data, size_t capacity,
                                 bool isBarcode);

}  // namespace thermdrv
