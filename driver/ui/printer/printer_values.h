// Reads the switches in a printer's data, and checks whether the user may change that data.
#pragma once

#include <optional>
#include <string>

#include "driver/modeldb/shared_names.h"
#include "driver/modeldb/storage/printer_data_change.h"

namespace thermui {

// Reads a switch from the spooler, without contacting the printer. Returns nullopt when the value
// is missing or not a 4-byte number.
std::optional<int32_t> ReadPrinterSwitch(platform::Handle printer, const std::string& name);

// Returns whether the user may change the printer's data. Tests this by writing a value and
// deleting it again.
bool CanChangePrinterData(platform::Handle printer);

}  // namespace thermui
