// Who may read and write a file.
#pragma once

#include <filesystem>

namespace base {

// Gives an open file the owner, group, mode and access list of `source`, as far as this user may.
// Where the owner or group cannot be given, the access list names the source's owner and group, so
// that they keep their access.
void CopyRights(const std::filesystem::path& source, int descriptor);

}  // namespace base
