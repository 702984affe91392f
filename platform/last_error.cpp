#include <cerrno>
#include <cstring>

#include "platform/types.h"

namespace platform {
namespace {

thread_local uint32_t LastError = ERROR_SUCCESS;

const char* KnownText(uint32_t code) {
  switch (code) {
    case ERROR_SUCCESS:
      return "The operation completed successfully.";
    case ERROR_FILE_NOT_FOUND:
      return "The file or device was not found.";
    case ERROR_PATH_NOT_FOUND:
      return "The folder was not found.";
    case ERROR_ACCESS_DENIED:
      return "Access is denied.";
    case ERROR_INVALID_HANDLE:
      return "The handle is invalid.";
    case ERROR_NOT_READY:
      return "The device is not ready.";
    case ERROR_WRITE_FAULT:
      return "Data could not be written to the device.";
    case ERROR_READ_FAULT:
      return "Data could not be read from the device.";
    case ERROR_GEN_FAILURE:
      return "A device does not work.";
    case ERROR_SHARING_VIOLATION:
      return "The file or device is in use by another program.";
    case ERROR_INVALID_PARAMETER:
      return "A parameter is incorrect.";
    case ERROR_DISK_FULL:
      return "There is not enough space on the disk.";
    case ERROR_BUSY:
      return "The device is in use.";
    case ERROR_CONNECTION_REFUSED:
      return "The printer refused the connection.";
    case ERROR_PORT_UNREACHABLE:
      return "The printer cannot be reached.";
    case ERROR_CONNECTION_ABORTED:
      return "The printer broke the connection.";
    case ERROR_TIMEOUT:
      return "The printer did not answer in time.";
    case ERROR_INVALID_PORT_ATTRIBUTES:
      return "The port or its settings are not valid.";
    case ERROR_UNKNOWN_PORT:
      return "The port is unknown.";
    case ERROR_UNKNOWN_PRINT_MONITOR:
      return "The print monitor is unknown.";
    default:
      return nullptr;
  }
}

}  // namespace

uint32_t GetLastError() {
  return LastError;
}

void SetLastError(uint32_t code) {
  LastError = code;
}

std::string ErrorText(uint32_t code) {
  const char* const text = KnownText(code);
  return text ? text : "Error " + std::to_string(code) + ".";
}

uint32_t ErrorFromErrno(int error) {
  switch (error) {
    case 0:
      return ERROR_SUCCESS;
    case ENOENT:
    case ENXIO:
    case ENODEV:
      return ERROR_FILE_NOT_FOUND;
    case ENOTDIR:
      return ERROR_PATH_NOT_FOUND;
    case EACCES:
    case EPERM:
    case EROFS:
      return ERROR_ACCESS_DENIED;
    case ENOMEM:
      return ERROR_NOT_ENOUGH_MEMORY;
    case EFBIG:
    case ENOSPC:
    case EDQUOT:
      return ERROR_DISK_FULL;
    case EBUSY:
      return ERROR_SHARING_VIOLATION;
    case EINVAL:
      return ERROR_INVALID_PARAMETER;
    case ECONNREFUSED:
      return ERROR_CONNECTION_REFUSED;
    case EHOSTUNREACH:
    case ENETUNREACH:
    case EHOSTDOWN:
    case ENETDOWN:
      return ERROR_PORT_UNREACHABLE;
    case ECONNRESET:
    case ECONNABORTED:
    case EPIPE:
      return ERROR_CONNECTION_ABORTED;
    case ETIMEDOUT:
      return ERROR_TIMEOUT;
    default:
      return ERROR_GEN_FAILURE;
  }
}

}  // namespace platform
