// A growing row of bits, most significant first: what symbols are packed from.
#pragma once

#include <cstdint>
#include <vector>

namespace barq {

class BitString {
 public:
  // The low `count` bits of the value, most significant first.
  void Put(uint32_t value, int count) {
    for (int bit = count - 1; bit >= 0; --bit) FBits.push_back(value >> bit & 1);
  }
  void Set(size_t place, bool bit) { FBits[place] = bit; }

  size_t Size() const { return FBits.size(); }
  // Up to 64 bits as a number; those past the end are 0.
  uint64_t Value(size_t place, size_t count) const {
    uint64_t value = 0;
    for (size_t i = place; i < place + count; ++i)
      value = value << 1 | (i < FBits.size() ? FBits[i] : 0);
    return value;
  }

 private:
  std::vector<uint8_t> FBits;
};

}  // namespace barq
