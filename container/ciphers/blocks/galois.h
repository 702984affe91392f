// Multiplies in Galois fields of 256 elements. The tables of several ciphers are computed with
// this.
#pragma once

#include <array>
#include <cstdint>

namespace orv {

// Multiplies in the Galois field with this polynomial, which includes its ninth bit.
constexpr uint8_t GaloisMultiply(unsigned a, unsigned b, unsigned polynomial) {
  unsigned product = 0;
  for (; b; b >>= 1) {
    if (b & 1) product ^= a;
    a <<= 1;
    if (a & 0x100) a ^= polynomial;
  }
  return static_cast<uint8_t>(product);
}

// The multiplicative inverse of each element, and 0 for 0.
constexpr std::array<uint8_t, 256> GaloisInverses(unsigned generator, unsigned polynomial) {
  std::array<uint8_t, 256> powers{}, inverses{};
  powers[0] = 1;
  for (int i = 1; i < 255; ++i) powers[i] = GaloisMultiply(powers[i - 1], generator, polynomial);
  for (int i = 0; i < 255; ++i) inverses[powers[i]] = powers[(255 - i) % 255];
  return inverses;
}

constexpr std::array<uint8_t, 256> InvertBox(const std::array<uint8_t, 256>& box) {
  std::array<uint8_t, 256> inverse{};
  for (int i = 0; i < 256; ++i) inverse[box[i]] = static_cast<uint8_t>(i);
  return inverse;
}

constexpr uint8_t WordByte(uint32_t word, int index) {
  return static_cast<uint8_t>(word >> (8 * index));
}

}  // namespace orv
