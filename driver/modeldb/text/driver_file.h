// Paths of the driver's data file and of the files beside it. Both '/' and '\' separate their
// folders.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace thermdrv {

// The path up to and including the last slash; empty when there is none.
std::string_view FolderPart(std::string_view path);
inline std::string_view NamePart(std::string_view path) {
  return path.substr(FolderPart(path).size());
}

bool DriverFileExists(std::string_view path);

// Reads the whole file; nullopt when it is missing, no regular file or larger than 4 MB.
std::optional<std::string> ReadDriverFile(std::string_view path);

}  // namespace thermdrv
