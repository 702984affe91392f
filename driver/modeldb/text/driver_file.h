// Paths of the driver's data file and of the files beside it. They may be written with either
// slash.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace thermdrv {

// Everything up to and with the last slash; empty when there is none.
std::string_view FolderPart(std::string_view path);
inline std::string_view NamePart(std::string_view path) {
  return path.substr(FolderPart(path).size());
}

bool DriverFileExists(std::string_view path);

// The whole text, or nothing when the file is missing, no plain file or far too large.
std::optional<std::string> ReadDriverFile(std::string_view path);

}  // namespace thermdrv
