// Reads and writes 32-bit words with the most significant byte first.
#pragma once

#include <cstdint>

#include "base/little_endian.h"

namespace orv {

inline uint32_t LoadBe32(const void* from) {
  return __builtin_bswap32(base::LoadLe<uint32_t>(from));
}
inline void StoreBe32(void* to, uint32_t value) {
  base::StoreLe<uint32_t>(to, __builtin_bswap32(value));
}

}  // namespace orv
