// Milliseconds for measuring time spans. They wrap, so only differences mean something.
#pragma once

#include <chrono>
#include <cstdint>

namespace platform {

inline uint32_t GetTickCount() {
  const auto now = std::chrono::steady_clock::now().time_since_epoch();
  return static_cast<uint32_t>(std::chrono::duration_cast<std::chrono::milliseconds>(now).count());
}

}  // namespace platform
