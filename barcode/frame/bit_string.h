// A growing sequence of bits, beginning with the most significant one, from which symbols are
// built.
#pragma once

#include <cstdint>
#include <vector>

namespace barq {

class BitString {
 public:
  BitString() {
    constexpr size_t kUsualWords = 8;
    FWords.reserve(kUsualWords);
  }

  // Appends the lowest `count` bits of the value, beginning with the most significant one. `count`
  // is at most 32.
  void Put(uint32_t value, int count) {
    if (count <= 0) return;
    const uint64_t bits = uint64_t{value} << (64 - count);
    const size_t used = FSize % 64;
    if (used > 0) FWords.back() |= bits >> used;
    if (used == 0 || used + count > 64) FWords.push_back(bits << (64 - used) % 64);
    FSize += count;
  }
  void Set(size_t place, bool bit) {
    const uint64_t mask = uint64_t{1} << (63 - place % 64);
    FWords[place / 64] = bit ? FWords[place / 64] | mask : FWords[place / 64] & ~mask;
  }

  size_t Size() const { return FSize; }
  // Reads up to 64 bits as a number; bits past the end are 0.
  uint64_t Value(size_t place, size_t count) const {
    const size_t skipped = place % 64;
    uint64_t bits = Word(place / 64) << skipped;
    if (skipped > 0) bits |= Word(place / 64 + 1) >> (64 - skipped);
    return count > 0 ? bits >> (64 - count) : 0;
  }

 private:
  uint64_t Word(size_t index) const { return index < FWords.size() ? FWords[index] : 0; }

  std::vector<uint64_t> FWords;
  size_t FSize = 0;
};

}  // namespace barq
