// The exception of a handler that cannot continue. The current call of the monitor fails.
#pragma once

#include <source_location>
#include <stdexcept>
#include <string>

namespace vlm {

class CException : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// Throws a CException. Its text begins with the name of the calling function.
[[noreturn]] inline void RaiseError(const std::string& detail,
                                    std::source_location where = std::source_location::current()) {
  throw CException(where.function_name() + (": " + detail));
}

}  // namespace vlm
