// The exception that encoders throw for data that cannot be encoded, and its conversion to a result
// code.
#pragma once

#include <cstdint>
#include <exception>

namespace barq {

// Thrown within an encoder. The encoder's entry point returns `Result`.
struct EncodeError {
  int32_t Result = 1;
};

// Runs the body of an entry point and converts exceptions to its result.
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
