// Fills a caller's buffer and never writes past its end.
#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <span>

namespace barq {

inline constexpr size_t kBufferWords = 32768;

// Words with a special meaning in the output.
inline constexpr uint16_t kEndOfRow = 666;
inline constexpr uint16_t kEndOfSymbol = 1234;
inline constexpr uint16_t kGuardBar = 0x8000;  // added to a bar's width

template <typename T>
class BoundedWriter {
 public:
  explicit BoundedWriter(T* buffer, size_t capacity = kBufferWords)
      : FBuffer(buffer), FCapacity(buffer ? capacity : 0) {}

  void Put(T value) {
    if (FCount < FCapacity)
      FBuffer[FCount] = value;
    else
      FOverflow = true;
    ++FCount;
  }

  void Put(std::span<const T> values) {
    const size_t room = FCapacity - std::min(FCount, FCapacity);
    if (room > 0) std::copy_n(values.begin(), std::min(values.size(), room), FBuffer + FCount);
    FOverflow = FOverflow || values.size() > room;
    FCount += values.size();
  }

  // Writes the end mark. In a full buffer it replaces the last value, so that the mark is never
  // missing.
  void Close(T end) {
    Put(end);
    if (FOverflow && FCapacity > 0) FBuffer[FCapacity - 1] = end;
  }

  size_t Count() const { return FCount; }
  // Returns whether a value did not fit into the buffer, which makes the symbol unusable.
  bool Overflow() const { return FOverflow; }

 private:
  T* FBuffer;
  size_t FCapacity;
  size_t FCount = 0;
  bool FOverflow = false;
};

using WordWriter = BoundedWriter<uint16_t>;
using TextWriter = BoundedWriter<char16_t>;

}  // namespace barq
