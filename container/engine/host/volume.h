// The limits of the drive that contains a file, and whether the file is read-only.
#pragma once

#include <cstdint>
#include <string>

#include "zelcore02_export.h"

namespace orv {

// Returns the maximum size of a file on this drive, or 0 if it is unknown.
ZELCORE02_EXPORT int64_t GetMaxFileSize(const std::string& fileName);

// The free bytes that this user may still use on the drive of the file.
int64_t FreeBytesOnDrive(const std::string& fileName);

// Returns whether the open file is on a drive of another computer.
bool IsOnNetworkDrive(int descriptor);

// Returns whether the file exists and is read-only.
bool IsReadOnlyFile(const std::string& fileName);

}  // namespace orv
