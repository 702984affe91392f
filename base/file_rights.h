// Who may read and write a file.
#pragma once

#include <filesystem>

namespace base {

// Gives an open file the owner, group, mode and access list of `source`, as far as this user may.
// Where the owner or group cannot be given, an access list names the former ones, so that they keep
// the file.
void CopyRights(const std::filesystem::path& source, int descriptor);

}  // namespace base
