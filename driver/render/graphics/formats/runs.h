// Finds runs of equal bytes, bits and rows.
#pragma once

#include <algorithm>
#include <bit>

#include "base/little_endian.h"
#include "driver/render/graphics/formats/output.h"

namespace thermdrv {

// The number of leading bytes that equal `value`.
inline size_t CountLeading(Bytes bytes, uint8_t value) {
  const uint64_t pattern = value * 0x0101010101010101u;
  size_t count = 0;
  for (; count + sizeof pattern <= bytes.size(); count += sizeof pattern) {
    if (const uint64_t difference = base::LoadLe<uint64_t>(&bytes[count]) ^ pattern)
      return count + std::countr_zero(difference) / 8;
  }
  while (count < bytes.size() && bytes[count] == value) ++count;
  return count;
}

inline bool AllBytesEqual(Bytes bytes, uint8_t value) {
  return CountLeading(bytes, value) == bytes.size();
}

// Calls run(byte, count) for each run of two or more equal bytes, and literal(bytes) for the bytes
// between runs.
template <typename Run, typename Literal>
void ForEachByteRun(Bytes row, const Run& run, const Literal& literal) {
  while (!row.empty()) {
    const size_t loose = std::adjacent_find(row.begin(), row.end()) - row.begin();
    if (loose > 0) literal(row.first(loose));
    row = row.subspan(loose);
    if (row.empty()) break;
    const size_t count = CountLeading(row, row[0]);
    run(row[0], int(count));
    row = row.subspan(count);
  }
}

struct BitRun {
  bool IsSet;
  int Length;
  bool IsFirst, IsLast;
};

template <typename Use>
void ForEachBitRun(Bytes row, const Use& use) {
  const int end = int(row.size()) * 8;
  for (int start = 0; start < end;) {
    const bool isSet = row[start / 8] & 0x80 >> start % 8;
    const uint8_t fill = isSet ? 0xFF : 0x00;
    size_t byte = start / 8;
    auto others = uint8_t((row[byte] ^ fill) & 0xFF >> start % 8);
    if (others == 0) {
      byte += 1 + CountLeading(row.subspan(byte + 1), fill);
      if (byte < row.size()) others = row[byte] ^ fill;
    }
    const int stop = others ? int(byte) * 8 + std::countl_zero(others) : end;
    use(BitRun{isSet, stop - start, start == 0, stop == end});
    start = stop;
  }
}

// Splits `total` into pieces of at most `most` and calls use(count) for each.
template <typename Use>
void InPieces(int total, int most, const Use& use) {
  for (; total > 0; total -= most) use(std::min(total, most));
}

template <typename Use>
void InPieces(Bytes bytes, size_t most, const Use& use) {
  for (size_t at = 0; at < bytes.size(); at += most)
    use(bytes.subspan(at, std::min(bytes.size() - at, most)));
}

// The number of rows after row y, at most `most`, whose first `length` bytes equal those of row y.
inline int CountRepeats(const BitRows& rows, int y, size_t length, int most) {
  int count = 0;
  while (count < most && y + count + 1 < rows.Height &&
         AsText(rows.PaddedRow(y).first(length)) ==
             AsText(rows.PaddedRow(y + count + 1).first(length)))
    ++count;
  return count;
}

}  // namespace thermdrv
