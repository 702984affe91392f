// A picture of one bit a dot, in rows that belong to somebody else.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace thermdrv {

using Bytes = std::span<const uint8_t>;

constexpr int BytesFor(int dots) {
  return (dots + 7) / 8;
}

// The leftmost dot is the highest bit. No size is negative, and Stride is at least RowBytes().
struct BitRows {
  const uint8_t* Data = nullptr;
  int Width = 0;  // in dots
  int Height = 0;
  int Stride = 0;  // in bytes

  int RowBytes() const { return BytesFor(Width); }
  // The bytes that hold dots, and those together with the padding.
  Bytes Row(int y) const { return {Data + ptrdiff_t(y) * Stride, size_t(RowBytes())}; }
  Bytes PaddedRow(int y) const { return {Data + ptrdiff_t(y) * Stride, size_t(Stride)}; }
  BitRows Strip(int first, int count) const {
    return {Data + ptrdiff_t(first) * Stride, Width, count, Stride};
  }
};

}  // namespace thermdrv
