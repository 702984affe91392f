// What the spooler knows about a printer. Each function gives nothing when it cannot be asked.
#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <vector>

#include "platform/devmode.h"
#include "platform/types.h"

namespace thermui {

struct PrinterInfo2 {
  std::u16string Name;
  std::u16string PortName;
  std::u16string DriverName;
  bool IsBidi = false;
  std::vector<platform::DEVMODEW> Defaults;  // one DEVMODE; the rest is room for its private part
};

struct DriverFiles {
  std::u16string Name;
  std::u16string DriverPath;
  std::u16string DataFile;
};

std::optional<PrinterInfo2> GetPrinterInfo2(platform::Handle printer);
std::optional<DriverFiles> GetDriverInfo(platform::Handle printer);

// False also when it cannot be asked.
bool HasJobs(platform::Handle printer);

// The host folder of a driver's data file, where its other files lie.
std::filesystem::path DriverFolderOf(std::string_view dataFile);

}  // namespace thermui
