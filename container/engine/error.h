// The exceptions and result codes of the container engine.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>

#include "zelcore02_export.h"

namespace orv {

// The text begins with the class and the operation that failed.
class ZELCORE02_EXPORT ESFSError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

// The codes that LastError returns after an operation that failed.
enum TSFSError : int32_t {
  kNoError = 0,
  kNoAccess = -1,
  kUnknownHandle = -6,
  kHeaderNotRead = -7,
  kHeaderNotWritten = -8,
  kDataNotRead = -9,
  kDataNotWritten = -10,
  kWrongCheckValue = -11,
  kNotDeciphered = -12,
  kNotEnciphered = -13,
  kNoPageBuffer = -14,
  kNotRenamed = -15,
  kEntryInUse = -16,
  kContainerFull = -17,
  kMapNotRead = -18,
  kPageNotRead = -19,
};

// Returns the name in double quotes. Double quotes within the name are doubled.
inline std::string Quoted(const std::string& name) {
  std::string quoted = "\"";
  for (const char c : name) quoted.append(c == '"' ? 2 : 1, c);
  return quoted + '"';
}

}  // namespace orv
