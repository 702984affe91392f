#include "container/ciphers/support/byte_utilities.h"

#include <chrono>

namespace orv {

int MemCompare(const void* p1, const void* p2, size_t size) {
  const auto* const a = static_cast<const uint8_t*>(p1);
  const auto* const b = static_cast<const uint8_t*>(p2);
  const auto [first, second] = std::mismatch(a, a + size, b);
  return first == a + size ? 0 : *first - *second;
}

uint32_t RndXORBuffer(uint32_t seed, std::span<uint8_t> buffer) {
  for (uint8_t& byte : buffer) {
    seed = (seed ^ byte) * 134775813 + 1;
    byte = static_cast<uint8_t>(seed >> 24);
  }
  return seed;
}

uint32_t RndTimeSeed() {
  using namespace std::chrono;
  const auto sinceMidnight = system_clock::now().time_since_epoch() % days(1);
  const auto counter = static_cast<uint64_t>(PerfCounter());
  return static_cast<uint32_t>(duration_cast<milliseconds>(sinceMidnight).count()) ^
         static_cast<uint32_t>(counter) ^ static_cast<uint32_t>(counter >> 32);
}

int64_t PerfCounter() {
  return std::chrono::steady_clock::now().time_since_epoch().count();
}
int64_t PerfFreq() {
  return std::chrono::steady_clock::period::den;
}

}  // namespace orv
