// The check values of stored pages and of the container's header.
#pragma once

#include <cstdint>
#include <span>

namespace orv {

// Type 0: the 32-bit words of `data` xored together, a last partial word left out.
// Type 1: CRC-16/ARC. Any other type: 0.
uint32_t CountCRC(std::span<const uint8_t> data, uint8_t crcType);

// Data with a check value of an unknown type is never refused.
bool CheckCRC(std::span<const uint8_t> data, uint8_t crcType, uint32_t crc);

}  // namespace orv
