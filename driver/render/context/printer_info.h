// Asks the spooler about a printer. The functions return nothing when that fails.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

#include "driver/modeldb/devmode/driver_devmode.h"
#include "platform/types.h"

namespace thermdrv {

struct PrinterInfo {
  std::u16string PortName;
  bool IsBidi = false;
  std::optional<DriverDevMode> Defaults;  // missing when another driver or build made them
};

struct DriverInfo {
  std::u16string Name;
  std::u16string DataFile;
};

std::optional<PrinterInfo> ReadPrinterInfo(platform::Handle printer);
std::optional<DriverInfo> ReadDriverInfo(platform::Handle printer);

}  // namespace thermdrv
