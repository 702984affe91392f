// A view of a picture with one bit for each dot. It does not own the rows.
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
  // Row() has only the bytes that hold dots; PaddedRow() includes the padding.
  Bytes Row(int y) const { return {Data + ptrdiff_t(y) * Stride, size_t(RowBytes())}; }
  Bytes PaddedRow(int y) const { return {Data + ptrdiff_t(y) * Stride, size_t(Stride)}; }
  BitRows Strip(int first, int count) const {
    return {Data + ptrdiff_t(first) * Stride, Width, count, Stride};
  }
};

}  // namespace thermdrv
