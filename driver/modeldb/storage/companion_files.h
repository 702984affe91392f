// The files beside a driver's data file that hold a printer's stocks, barcode fonts and command
// fonts.
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

// The data file's path with another extension, ".PPR", ".BAR" or ".CMF"; in some drivers these
// files have one name for all models. Empty when the path has no place for it.
std::string MakeCompanionPath(std::string_view dataFile, std::string_view extension);

// A file without any entry gives way to the one whose extension ends in '0'.
std::string MakePaperFilePath(std::string_view dataFile);
std::string MakeBarFontFilePath(std::string_view dataFile);

}  // namespace thermdrv
