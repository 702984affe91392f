// Requests information about a printer from the spooler. The functions return nullopt if that
// fails.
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
  std::optional<DriverDevMode> Defaults;  // missing if they belong to another driver or version
};

struct DriverInfo {
  std::u16string Name;
  std::u16string DataFile;
};

std::optional<PrinterInfo> ReadPrinterInfo(platform::Handle printer);
std::optional<DriverInfo> ReadDriverInfo(platform::Handle printer);

}  // namespace thermdrv
