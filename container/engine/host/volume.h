// What the drive that holds a file allows, and whether the file may be written.
#pragma once

#include <cstdint>
#include <string>

#include "zelcore02_export.h"

namespace orv {

// The largest part file that the file system takes; 0 when the drive cannot be asked.
ZELCORE02_EXPORT int64_t GetMaxFileSize(const std::string& fileName);

// The free bytes that this user may still use on the drive of the file.
int64_t FreeBytesOnDrive(const std::string& fileName);

// Whether the file exists and may not be written.
bool IsReadOnlyFile(const std::string& fileName);

}  // namespace orv
