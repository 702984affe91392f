// The printer's own switches, and the right to change its data.
#pragma once

#include <optional>
#include <string>

#include "driver/modeldb/shared_names.h"
#include "driver/modeldb/storage/printer_data_change.h"

namespace thermui {

// Nothing when the value is missing or no 4-byte number. The printer itself is never asked.
std::optional<int32_t> ReadPrinterSwitch(platform::Handle printer, const std::string& name);

// Tries it with a value that is deleted again.
bool CanChangePrinterData(platform::Handle printer);

}  // namespace thermui
