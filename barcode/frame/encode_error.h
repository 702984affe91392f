// How an encoder gives up on data that it cannot encode, and how that becomes a result.
#pragma once

#include <cstdint>
#include <exception>

namespace barq {

// Thrown inside an encoder; `Result` is what the entry point returns.
struct EncodeError {
  int32_t Result = 1;
};

// The body of an entry point: no exception leaves it.
template <typename Encoder>
int32_t ResultOf(Encoder encode) noexcept {
  try {
    return encode();
  } catch (const EncodeError& error) {
    return error.Result;
  } catch (const std::exception&) {
    return 1;  // out of memory
  }
}

}  // namespace barq
