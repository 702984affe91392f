// Installs the driver for one of its printer models. For the spooler, each model is a separate
// driver with its own data file, which is in a writable folder below the root folder.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace thermdrv {

// The names of all printer models, in the order of the model database.
std::vector<std::string> ListModelNames();

std::filesystem::path DriverFolder();

// Installs a driver with the model's name. Writes its data file and, if they do not exist yet, the
// files with default stocks and barcode fonts. If that fails, returns false and sets the last
// error.
bool InstallDriver(const std::string& model,
                   const std::u16string& renderingLibrary = u"thermdrv64");

}  // namespace thermdrv
