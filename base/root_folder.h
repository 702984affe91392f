// The one folder below which all state lies: settings, registry, spool, printers.
#pragma once

#include <filesystem>

namespace base {

// The environment variable ORV_ROOT when it is set, else "orv" in the user's data folder.
// Asked anew at each call, so that a test can point it to a folder of its own.
std::filesystem::path RootFolder();

// Whether the root folder belongs to another user, whose print jobs this user may not access.
bool IsRootFolderTaken();

}  // namespace base
