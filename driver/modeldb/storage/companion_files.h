// The files beside a driver's data file that hold a printer's stocks, barcode fonts and command
// fonts.
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

// The data file's path with another extension, ".PPR", ".BAR" or ".CMF"; in some driver builds, all
// models share one file name. Empty when `dataFile` has no extension to replace or, with a shared
// name, no folder.
std::string MakeCompanionPath(std::string_view dataFile, std::string_view extension);

// The path of the stocks' file. If that has no entries, the path of its substitute, whose extension
// ends in '0'.
std::string MakePaperFilePath(std::string_view dataFile);
std::string MakeBarFontFilePath(std::string_view dataFile);

}  // namespace thermdrv
