// What the drive that holds a file allows.
#pragma once

#include <cstdint>
#include <string>

#include "zelcore02_export.h"

namespace orv {

// The largest part file that the file system takes; 0 when the drive cannot be asked.
ZELCORE02_EXPORT int64_t GetMaxFileSize(const std::string& fileName);

// The bytes that the caller may still store there.
int64_t FreeBytesOnDrive(const std::string& fileName);

// A name without its folder, and the folder with what it takes to put a name behind it.
std::string NameOfPath(const std::string& path);
std::string FolderOfPath(const std::string& path);

// The name as a part header can hold it: what Windows-1252 lacks becomes an underscore.
std::string StorableName(const std::string& name);

// The host file's name with the first number appended, from `number` on, that no file has.
std::string FreePartName(const std::string& hostName, size_t number);

// Whether the file is there and may not be written.
bool IsReadOnlyFile(const std::string& fileName);

// Never replaces a file that has the new name. Answers success.
bool RenameWithoutReplacing(const std::string& from, const std::string& to);

}  // namespace orv
