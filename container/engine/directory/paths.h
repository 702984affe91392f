// Names of entries with folders in front, separated by "\" or "/", and patterns for them.
#pragma once

#include <string>
#include <string_view>

#include "zelcore02_export.h"

namespace orv {

inline bool IsSeparator(char c) {
  return c == '\\' || c == '/';
}

// A folder's name with a separator at its end, so that a name can follow.
inline std::string WithSeparator(std::string folder) {
  if (!folder.empty() && !IsSeparator(folder.back())) folder += '\\';
  return folder;
}

// Splits at the last separator before the final character: "\a\b\" gives "\a" and "b", "\a" gives
// "\" and "a". Returns false and leaves the parts alone when there is no separator.
bool ExtractPathAndPattern(std::string_view path, std::string& folder, std::string& last);

// What stands before the names that a search is for, separator included, and their pattern:
// "*.*" when nothing is behind the last separator.
struct TSearchPath {
  std::string Folder;
  std::string Pattern;
};
TSearchPath SplitSearchPath(const std::string& path);

// "?" stands for any character, "*" for any number of them, "*.*" for everything.
ZELCORE02_EXPORT bool IsStrMatchPattern(std::string_view name, std::string_view pattern,
                                        bool ignoreCase = true);

}  // namespace orv
