// What the engine throws. The text begins with the class and the operation that failed.
#pragma once

#include <stdexcept>

#include "zelcore02_export.h"

namespace orv {

class ZELCORE02_EXPORT ESFSError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

}  // namespace orv
