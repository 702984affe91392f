// Who may read and write a file.
#pragma once

#include <filesystem>

namespace base {

// Gives an open file the owner, group, mode and access list of `source`, as far as this user may do
// that. If the owner or group cannot be changed, they are added to the access list, so that they
// keep their access.
void CopyRights(const std::filesystem::path& source, int descriptor);

}  // namespace base
