// The output of a decoder that learns only at the end how much it produces.
#pragma once

#include <algorithm>
#include <cstdint>
#include <new>
#include <span>
#include <vector>

namespace orv {

class GrowingOutput {
 public:
  // `expected` is the initial size. It comes from the file, so it may be wrong. The output never
  // becomes larger than `most`.
  GrowingOutput(std::vector<uint8_t>& bytes, size_t expected, size_t most)
      : FBytes(bytes), FMost(most) {
    constexpr size_t kLeast = 256;
    FBytes.resize(std::min(std::max(expected, kLeast), most));
  }

  // Returns the free space behind the output. Throws std::bad_alloc if the output would become too
  // large.
  std::span<uint8_t> Room() {
    if (FUsed == FBytes.size()) {
      if (FUsed >= FMost) throw std::bad_alloc();
      FBytes.resize(std::min(FMost, 2 * FUsed));
    }
    return std::span(FBytes).subspan(FUsed);
  }

  void Produced(size_t count) { FUsed += count; }
  void Finish() { FBytes.resize(FUsed); }

 private:
  std::vector<uint8_t>& FBytes;
  const size_t FMost;
  size_t FUsed = 0;
};

}  // namespace orv
