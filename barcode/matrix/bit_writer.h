// A growing row of bits, most significant first.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace barq {

class BitWriter {
 public:
  // The low `count` bits of a value.
  void Put(uint32_t value, int count) {
    while (count-- > 0) FBits.push_back((value >> count) & 1);
  }

  size_t Count() const { return FBits.size(); }

  // The value of the `count` bits from a position on; bits past the end are 0.
  uint32_t Value(size_t position, int count) const {
    uint32_t value = 0;
    for (const size_t end = position + count; position < end; ++position)
      value = value << 1 | (position < FBits.size() ? FBits[position] : 0u);
    return value;
  }

 private:
  std::vector<uint8_t> FBits;
};

}  // namespace barq
