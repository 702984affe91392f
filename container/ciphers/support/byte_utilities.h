// Small operations on bits and bytes that the coders share.
#pragma once

#include <bit>
#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace orv {

// The bytes of a text.
inline std::span<const uint8_t> AsBytes(std::string_view text) {
  return {reinterpret_cast<const uint8_t*>(text.data()), text.size()};
}
inline std::span<uint8_t> AsWritableBytes(std::string& text) {
  return {reinterpret_cast<uint8_t*>(text.data()), text.size()};
}

constexpr uint32_t ROL(uint32_t value, int shift) {
  return std::rotl(value, shift);
}
constexpr uint32_t ROR(uint32_t value, int shift) {
  return std::rotr(value, shift);
}
constexpr uint32_t ROLADD(uint32_t a, uint32_t b, int shift) {
  return ROL(a, shift) + b;
}
constexpr uint32_t ROLSUB(uint32_t a, uint32_t b, int shift) {
  return ROL(a, shift) - b;
}
constexpr uint32_t RORADD(uint32_t a, uint32_t b, int shift) {
  return ROR(a, shift) + b;
}
constexpr uint32_t RORSUB(uint32_t a, uint32_t b, int shift) {
  return ROR(a, shift) - b;
}

constexpr uint32_t SwapInteger(uint32_t value) {
  return __builtin_bswap32(value);
}

constexpr uint32_t SwapBits(uint32_t value) {
  uint32_t swapped = 0;
  for (int i = 0; i < 32; ++i) swapped |= (value >> i & 1) << (31 - i);
  return swapped;
}

// Index of the lowest set bit, 32 for 0.
constexpr int LSBit(uint32_t value) {
  return std::countr_zero(value);
}
// Index of the highest set bit, -1 for 0.
constexpr int MSBit(uint32_t value) {
  return 31 - std::countl_zero(value);
}
// Returns the index of the only bit that is set, or 0 if there are none or several.
constexpr int OneBit(uint32_t value) {
  return std::has_single_bit(value) ? LSBit(value) : 0;
}

inline void XORBuffers(std::span<const uint8_t> source1, const uint8_t* source2, uint8_t* dest) {
  for (size_t i = 0; i < source1.size(); ++i) dest[i] = source1[i] ^ source2[i];
}

// The difference of the first bytes that differ, or 0.
int MemCompare(const void* p1, const void* p2, size_t size);

// Scrambles bytes, beginning with this seed, and returns the next seed. This is not secure; use
// GenerateRandomBuffer for keys.
uint32_t RndXORBuffer(uint32_t seed, std::span<uint8_t> buffer);

// A seed that differs from call to call and from day to day.
uint32_t RndTimeSeed();

// Ticks of a steady clock, and how many of them make a second.
int64_t PerfCounter();
int64_t PerfFreq();

}  // namespace orv
