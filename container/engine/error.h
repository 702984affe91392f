// What the engine throws. The text begins with the class and the operation that failed.
#pragma once

#include <stdexcept>
#include <string>

#include "zelcore02_export.h"

namespace orv {

class ZELCORE02_EXPORT ESFSError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// In double quotes, the ones inside doubled.
inline std::string Quoted(const std::string& name) {
  std::string quoted = "\"";
  for (const char c : name) quoted.append(c == '"' ? 2 : 1, c);
  return quoted + '"';
}

}  // namespace orv
