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

// Splits the path at the last separator before the final character: "\a\b\" becomes "\a" and "b",
// and "\a" becomes "\" and "a". If there is no separator, returns false and does not change the
// parts.
bool ExtractPathAndPattern(std::string_view path, std::string& folder, std::string& last);

// A search path, divided into the part up to the last separator, and the pattern for names. If
// there is nothing behind the separator, the pattern is "*.*".
struct TSearchPath {
  std::string Folder;
  std::string Pattern;
};
TSearchPath SplitSearchPath(const std::string& path);

// Returns whether the name matches the pattern, in which "?" stands for any character, "*" for any
// number of characters, and "*.*" for all names.
ZELCORE02_EXPORT bool IsStrMatchPattern(std::string_view name, std::string_view pattern,
                                        bool ignoreCase = true);

}  // namespace orv
