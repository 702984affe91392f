// Requests a structure from the spooler whose size is not known in advance.
#pragma once

#include <cstdint>
#include <vector>

#include "platform/types.h"

namespace platform {

// A pointer into `buffer`, which also holds the structure's texts. Null when the call fails.
template <typename Info>
const Info* QueryInfo(bool (*get)(Handle, void*, uint32_t, uint32_t*), Handle printer,
                      std::vector<uint8_t>& buffer) {
  constexpr size_t kUsuallyEnough = 4096;
  if (buffer.empty()) buffer.resize(kUsuallyEnough);
  uint32_t needed = 0;
  // The size may change between two calls, because another program can change the printer.
  while (!get(printer, buffer.data(), static_cast<uint32_t>(buffer.size()), &needed)) {
    if (GetLastError() != ERROR_INSUFFICIENT_BUFFER) return nullptr;
    buffer.resize(needed);
  }
  return reinterpret_cast<const Info*>(buffer.data());
}

}  // namespace platform
