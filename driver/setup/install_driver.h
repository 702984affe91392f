// Registers the driver for one of its printer models. Each model is a driver of its own for the
// spooler, with a data file in a writable folder below the root folder.
#pragma once

#include <filesystem>
#include <string>
#include <vector>

namespace thermdrv {

// The names of all printer models, in the order of the model database.
std::vector<std::string> ListModelNames();

std::filesystem::path DriverFolder();

// Installs a driver with the model's name. Writes its data file and, beside that, the default
// stocks and barcode fonts, unless these files exist. Returns false with the last error set on
// failure.
bool InstallDriver(const std::string& model,
                   const std::u16string& renderingLibrary = u"thermdrv64");

}  // namespace thermdrv
