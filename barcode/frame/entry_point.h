// What stands between a C entry point and its encoder.
#pragma once

#include <cstdint>
#include <exception>

namespace barq {

// Runs an encoder; no exception leaves the library, it becomes the result 1.
template <typename Encode>
int32_t ResultOf(Encode encode) noexcept {
  try {
    return encode();
  } catch (const std::exception&) {
    return 1;
  }
}

}  // namespace barq
