// Registers the driver for one of its printer models. Each model is a driver of its own for the
// spooler, with a data file in a writable folder below the root folder.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace thermdrv {

// In the order of the model database.
std::vector<std::string> ListModelNames();

std::filesystem::path DriverFolder();

// The driver gets the model's name. Writes the data file, and the default stocks and barcode fonts
// beside it, unless they are there. False leaves a result code in the last error.
bool InstallDriver(const std::string& model,
                   const std::u16string& renderingLibrary = u"thermdrv64");

}  // namespace thermdrv
