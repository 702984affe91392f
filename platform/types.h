// Basic types of the platform layer, such as handles and result codes.
#pragma once

#include <cerrno>
#include <cstdint>
#include <string>
#include <system_error>

#include "orvplatform_export.h"

namespace platform {

using Handle = void*;

// Result codes. Functions that return a boolean set the last error of the thread to one of them.
enum ErrorCode : uint32_t {
  ERROR_SUCCESS = 0,
  ERROR_FILE_NOT_FOUND = 2,
  ERROR_PATH_NOT_FOUND = 3,
  ERROR_ACCESS_DENIED = 5,
  ERROR_INVALID_HANDLE = 6,
  ERROR_NOT_ENOUGH_MEMORY = 8,
  ERROR_INVALID_DATA = 13,
  ERROR_OUTOFMEMORY = 14,
  ERROR_NOT_READY = 21,
  ERROR_BAD_COMMAND = 22,
  ERROR_WRITE_FAULT = 29,
  ERROR_READ_FAULT = 30,
  ERROR_GEN_FAILURE = 31,
  ERROR_SHARING_VIOLATION = 32,
  ERROR_NOT_SUPPORTED = 50,
  ERROR_PRINT_CANCELLED = 63,
  ERROR_INVALID_PARAMETER = 87,
  ERROR_OPEN_FAILED = 110,
  ERROR_DISK_FULL = 112,
  ERROR_INSUFFICIENT_BUFFER = 122,
  ERROR_INVALID_NAME = 123,
  ERROR_INVALID_LEVEL = 124,
  ERROR_BUSY = 170,
  ERROR_ALREADY_EXISTS = 183,
  ERROR_MORE_DATA = 234,
  ERROR_NO_MORE_ITEMS = 259,
  ERROR_INVALID_PORT_ATTRIBUTES = 545,
  ERROR_CAN_NOT_COMPLETE = 1003,
  ERROR_CONNECTION_REFUSED = 1225,
  ERROR_PORT_UNREACHABLE = 1234,
  ERROR_CONNECTION_ABORTED = 1236,
  ERROR_TIMEOUT = 1460,
  ERROR_UNKNOWN_PORT = 1796,
  ERROR_UNKNOWN_PRINTER_DRIVER = 1797,
  ERROR_INVALID_PRINTER_NAME = 1801,
  ERROR_PRINTER_ALREADY_EXISTS = 1802,
  ERROR_INVALID_DATATYPE = 1804,
  ERROR_INVALID_FORM_NAME = 1902,
  ERROR_UNKNOWN_PRINT_MONITOR = 3000,
  ERROR_PRINTER_DRIVER_IN_USE = 3001,
  ERROR_SPL_NO_STARTDOC = 3003,
  ERROR_INVALID_PRINT_MONITOR = 3007,
  ERROR_PRINT_MONITOR_IN_USE = 3008,
};

// The last error of the calling thread.
ORVPLATFORM_EXPORT uint32_t GetLastError();
ORVPLATFORM_EXPORT void SetLastError(uint32_t code);

// Sets the last error and returns false. It is for the return statement of a function that has
// failed.
inline bool Fail(uint32_t code) {
  SetLastError(code);
  return false;
}

// Returns the meaning of a result code for logs and messages.
ORVPLATFORM_EXPORT std::string ErrorText(uint32_t code);

// The result code for a value of errno.
ORVPLATFORM_EXPORT uint32_t ErrorFromErrno(int error);
// The result code for an exception that holds a value of errno.
inline uint32_t ErrorOf(const std::system_error& failure) {
  return ErrorFromErrno(failure.code().value());
}

// Sets the last error according to errno and returns false. It is for the return statement of a
// function whose system call has failed.
inline bool FailErrno() {
  return Fail(ErrorFromErrno(errno));
}

}  // namespace platform
