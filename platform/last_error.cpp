#include "platform/types.h"

namespace platform {
namespace {

thread_local uint32_t LastError = ERROR_SUCCESS;

}  // namespace

uint32_t GetLastError() { return LastError; }

void SetLastError(uint32_t code) { LastError = code; }

}  // namespace platform
