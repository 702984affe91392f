// Converts stored Windows paths and the system's known folders to paths on this computer.
#pragma once

#include <filesystem>
#include <string_view>

#include "orvplatform_export.h"

namespace platform {

// Returns the host path for a stored path. "c:\tmp\log.txt" becomes "drive_c/tmp/log.txt" below
// the root folder, and cannot lead out of that folder. In any other path, only each "\" is
// replaced by "/". Existing files are found regardless of letter case.
ORVPLATFORM_EXPORT std::filesystem::path NativePath(std::u16string_view stored);

enum class KnownFolder {
  CommonAppData,  // data for the programs of all users
  Temporary,
};

// The folder's host path. Creates the folder when it is missing.
ORVPLATFORM_EXPORT std::filesystem::path GetKnownFolder(KnownFolder folder);

}  // namespace platform
