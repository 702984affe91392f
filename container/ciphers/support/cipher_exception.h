// The exception that ciphers throw, and its codes.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

namespace orv {

class ECipherException : public std::runtime_error {
 public:
  ECipherException(int32_t errorCode, const std::string& message)
      : std::runtime_error(message), ErrorCode(errorCode) {}

  const int32_t ErrorCode;
};

inline constexpr int32_t kCipherKeyTooLong = 2;
inline constexpr int32_t kCipherNotInitialized = 3;
inline constexpr int32_t kCipherModeWithoutMac = 4;

[[noreturn]] void RaiseCipherException(int32_t errorCode, const std::string& message);
[[noreturn]] void RaiseNotInitialized(std::string_view className);

}  // namespace orv
