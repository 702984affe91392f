// The modes for opening containers and entries.
#pragma once

#include <cstdint>

namespace orv {

inline constexpr uint32_t fmCreate = 0xFF00;
inline constexpr uint32_t fmOpenRead = 0;
inline constexpr uint32_t fmOpenWrite = 1;
inline constexpr uint32_t fmOpenReadWrite = 2;
inline constexpr uint32_t fmShareExclusive = 0x10;
inline constexpr uint32_t fmShareDenyWrite = 0x20;
inline constexpr uint32_t fmShareDenyNone = 0x40;

inline bool IsReadOnlyMode(uint32_t mode) {
  return mode != fmCreate && (mode & 3) == fmOpenRead;
}

}  // namespace orv
