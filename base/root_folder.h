// The folder that contains all state of the programs: settings, registry, spooler files and
// printers.
#pragma once

#include <filesystem>

namespace base {

// Returns the folder in the environment variable ORV_ROOT, or else "orv" in the user's data folder.
// The variable is read again for each call, so that tests can change it.
std::filesystem::path RootFolder();

// Returns whether the root folder belongs to another user, whose print jobs are inaccessible.
bool IsRootFolderTaken();

}  // namespace base
