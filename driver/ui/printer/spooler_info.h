// Asks the spooler about a printer. The functions return nullopt when that fails.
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
  std::vector<platform::DEVMODEW> Defaults;  // one DEVMODE, then space for its private part
};

struct DriverFiles {
  std::u16string Name;
  std::u16string DriverPath;
  std::u16string DataFile;
};

std::optional<PrinterInfo2> GetPrinterInfo2(platform::Handle printer);
std::optional<DriverFiles> GetDriverInfo(platform::Handle printer);

// Returns whether jobs are waiting. Also returns false when the spooler does not answer.
bool HasJobs(platform::Handle printer);

// Returns the folder with the driver's data file and its other files, as a path of the host system.
std::filesystem::path DriverFolderOf(std::string_view dataFile);

}  // namespace thermui
