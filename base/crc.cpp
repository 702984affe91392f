#include "base/crc.h"

#include <array>

namespace base {
namespace {

template <typename T>
constexpr std::array<T, 256> ReflectedTable(T polynomial) {
  std::array<T, 256> table{};
  for (unsigned byte = 0; byte < 256; ++byte) {
    T value = static_cast<T>(byte);
    for (int bit = 0; bit < 8; ++bit) value = (value >> 1) ^ ((value & 1) ? polynomial : T{0});
    table[byte] = value;
  }
  return table;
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
T UpdateReflected(const std::array<T, 256>& table, T crc, const void* data, size_t size) {
  const auto* bytes = static_cast<const uint8_t*>(data);
  for (size_t i = 0; i < size; ++i) crc = (crc >> 8) ^ table[(crc ^ bytes[i]) & 0xFF];
  return crc;
}

constexpr auto kCrc16Table = ReflectedTable<uint16_t>(0xA001);
constexpr auto kXmodemTable = ForwardTable(0x1021);
constexpr auto kCrc32Table = ReflectedTable<uint32_t>(0xEDB88320);

}  // namespace

uint16_t Crc16(uint16_t crc, const void* data, size_t size) {
  return UpdateReflected(kCrc16Table, crc, data, size);
}

uint16_t Crc16Xmodem(uint16_t crc, const void* data, size_t size) {
  const auto* bytes = static_cast<const uint8_t*>(data);
  for (size_t i = 0; i < size; ++i)
    crc = static_cast<uint16_t>((crc << 8) ^ kXmodemTable[(crc >> 8) ^ bytes[i]]);
  return crc;
}

uint32_t Crc32(uint32_t crc, const void* data, size_t size) {
  return UpdateReflected(kCrc32Table, crc, data, size);
}

}  // namespace base
