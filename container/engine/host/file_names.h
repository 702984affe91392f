// The names of host files and of their parts, in UTF-8.
#pragma once

#include <cstddef>
#include <string>

namespace orv {

// The file name in a path, without its folder.
std::string NameOfPath(const std::string& path);
// The folder in a path, with its separator, so that a name can follow.
std::string FolderOfPath(const std::string& path);

// Returns the name for the header of a part file. Characters that Windows-1252 lacks become
// underscores.
std::string StorableName(const std::string& name);

// Returns the host file's name with a number appended. This is the first number from `number` on
// for which there is no such file yet.
std::string FreePartName(const std::string& hostName, size_t number);

// Renames a file, unless there is already one with the new name. Returns whether that was
// successful.
bool RenameWithoutReplacing(const std::string& from, const std::string& to);

}  // namespace orv
