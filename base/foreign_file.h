// Reads files that a document names. Such a name may lead to a device or a pipe, whose data never
// ends, or to a file of the system that has no size and yet gigabytes to read.
#pragma once

#include <filesystem>
#include <string>

namespace base {

// Reads no more bytes than the size that the file states. Throws std::system_error when the file
// cannot be read, is no regular file, or is larger than a gigabyte.
std::string ReadForeignFile(const std::filesystem::path& path);

}  // namespace base
