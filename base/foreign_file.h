// Reads files whose names come from documents. Such a name may refer to a device or pipe with
// endless data, or to a special file that states no size but contains gigabytes.
#pragma once

#include <filesystem>
#include <string>

namespace base {

// Reads no more bytes than the size that the file states. Throws std::system_error when the file
// cannot be read, is no regular file, or is larger than a gigabyte.
std::string ReadForeignFile(const std::filesystem::path& path);

}  // namespace base
