// The names of host files and of their parts, in UTF-8.
#pragma once

#include <cstddef>
#include <string>

namespace orv {

// The file name in a path, without its folder.
std::string NameOfPath(const std::string& path);
// The folder in a path, with its separator, so that a name can follow.
std::string FolderOfPath(const std::string& path);

// The name as a part header can hold it: what Windows-1252 lacks becomes an underscore.
std::string StorableName(const std::string& name);

// The host file's name with the first number appended, from `number` on, that no file has.
std::string FreePartName(const std::string& hostName, size_t number);

// Never replaces a file that has the new name. Answers success.
bool RenameWithoutReplacing(const std::string& from, const std::string& to);

}  // namespace orv
