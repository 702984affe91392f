// The check sums of stored data. The functions continue from `crc` and invert neither the start
// value nor the result.
#pragma once

#include <cstddef>
#include <cstdint>

namespace base {

// CRC-16/ARC when started with 0: polynomial 0x8005, reflected.
uint16_t Crc16(uint16_t crc, const void* data, size_t size);

// CRC-16/XMODEM when started with 0: polynomial 0x1021, most significant bit first.
uint16_t Crc16Xmodem(uint16_t crc, const void* data, size_t size);

// CRC-16/UMTS when started with 0: polynomial 0x8005, most significant bit first.
uint16_t Crc16Umts(uint16_t crc, const void* data, size_t size);

// Calculates the CRC-32 of ZIP and PNG. These formats begin with ~0 and invert the result.
uint32_t Crc32(uint32_t crc, const void* data, size_t size);

}  // namespace base
