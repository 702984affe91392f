#include "base/crc.h"

#include <array>

#include "base/little_endian.h"

namespace base {
namespace {

// Documents and pages are checked as a whole on every load and save, so sixteen bytes are processed
// at once.
constexpr size_t kSlice = 16;

// The first table is for a byte at the end of the data; table n is for a byte that n others follow.
template <typename T>
using SliceTables = std::array<std::array<T, 256>, kSlice>;

template <typename T>
constexpr SliceTables<T> ReflectedTables(T polynomial) {
  SliceTables<T> tables{};
  for (unsigned byte = 0; byte < 256; ++byte) {
    T value = static_cast<T>(byte);
    for (int bit = 0; bit < 8; ++bit) value = (value >> 1) ^ ((value & 1) ? polynomial : T{0});
    tables[0][byte] = value;
  }
  for (size_t n = 1; n < kSlice; ++n)
    for (unsigned byte = 0; byte < 256; ++byte) {
      const T value = tables[n - 1][byte];
      tables[n][byte] = (value >> 8) ^ tables[0][value & 0xFF];
    }
  return tables;
}

constexpr std::array<uint16_t, 256> ForwardTable(uint16_t polynomial) {
  std::array<uint16_t, 256> table{};
  for (unsigned byte = 0; byte < 256; ++byte) {
    auto value = static_cast<uint16_t>(byte << 8);
    for (int bit = 0; bit < 8; ++bit)
      value = static_cast<uint16_t>((value << 1) ^ ((value & 0x8000) ? polynomial : 0));
    table[byte] = value;
  }
  return table;
}

template <typename T>
T UpdateReflected(const SliceTables<T>& tables, T crc, const void* data, size_t size) {
  const auto* bytes = static_cast<const uint8_t*>(data);
  for (; size >= kSlice; size -= kSlice, bytes += kSlice) {
    const uint64_t first = LoadLe<uint64_t>(bytes) ^ crc;
    const uint64_t second = LoadLe<uint64_t>(bytes + 8);
    crc = 0;
#pragma GCC unroll 8
    for (int i = 0; i < 8; ++i)
      crc ^= tables[15 - i][(first >> (8 * i)) & 0xFF] ^ tables[7 - i][(second >> (8 * i)) & 0xFF];
  }
  for (; size > 0; --size) crc = (crc >> 8) ^ tables[0][(crc ^ *bytes++) & 0xFF];
  return crc;
}

uint16_t UpdateForward(const std::array<uint16_t, 256>& table, uint16_t crc, const void* data,
                       size_t size) {
  const auto* bytes = static_cast<const uint8_t*>(data);
  for (size_t i = 0; i < size; ++i)
    crc = static_cast<uint16_t>((crc << 8) ^ table[(crc >> 8) ^ bytes[i]]);
  return crc;
}

constexpr auto kCrc16Tables = ReflectedTables<uint16_t>(0xA001);
constexpr auto kXmodemTable = ForwardTable(0x1021);
constexpr auto kUmtsTable = ForwardTable(0x8005);
constexpr auto kCrc32Tables = ReflectedTables<uint32_t>(0xEDB88320);

}  // namespace

uint16_t Crc16(uint16_t crc, const void* data, size_t size) {
  return UpdateReflected(kCrc16Tables, crc, data, size);
}

uint16_t Crc16Xmodem(uint16_t crc, const void* data, size_t size) {
  return UpdateForward(kXmodemTable, crc, data, size);
}

uint16_t Crc16Umts(uint16_t crc, const void* data, size_t size) {
  return UpdateForward(kUmtsTable, crc, data, size);
}

uint32_t Crc32(uint32_t crc, const void* data, size_t size) {
  return UpdateReflected(kCrc32Tables, crc, data, size);
}

}  // namespace base
