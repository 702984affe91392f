// Thrown where a handler meets what it cannot go on with. The monitor's caller gets a failure.
#pragma once

#include <source_location>
#include <stdexcept>
#include <string>

namespace vlm {

class CException : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The text begins with the name of the function that calls this.
[[noreturn]] inline void RaiseError(const std::string& detail,
                                    std::source_location where = std::source_location::current()) {
  throw CException(where.function_name() + (": " + detail));
}

}  // namespace vlm
