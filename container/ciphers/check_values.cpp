#include "container/ciphers/check_values.h"

#include "base/crc.h"
#include "base/little_endian.h"

namespace orv {

uint32_t CountCRC(std::span<const uint8_t> data, uint8_t crcType) {
  if (crcType == 1) return base::Crc16(0, data.data(), data.size());
  uint32_t sum = 0;
  if (crcType == 0)
    for (size_t i = 0; i + 4 <= data.size(); i += 4) sum ^= base::LoadLe<uint32_t>(&data[i]);
  return sum;
}

bool CheckCRC(std::span<const uint8_t> data, uint8_t crcType, uint32_t crc) {
  return crcType > 1 || CountCRC(data, crcType) == crc;
}

}  // namespace orv
