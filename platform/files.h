// Converts stored Windows paths and the system's known folders to paths on this computer.
#pragma once

#include <filesystem>
#include <string_view>

#include "orvplatform_export.h"

namespace platform {

// The host path of a stored one: "c:\tmp\log.txt" lies in "drive_c/tmp" below the root folder and
// cannot lead out of it. Any other path keeps its place, with "/" for each "\". A name that exists
// only in other letter case is found.
ORVPLATFORM_EXPORT std::filesystem::path NativePath(std::u16string_view stored);

enum class KnownFolder {
  CommonAppData,  // data for the programs of all users
  Temporary,
};

// The folder's host path. Creates the folder when it is missing.
ORVPLATFORM_EXPORT std::filesystem::path GetKnownFolder(KnownFolder folder);

}  // namespace platform
