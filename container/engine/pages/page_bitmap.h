// A bitmap with one bit for each page or extent. In memory, it has the same form as in its stored
// pages.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace orv {

class TPageBitmap {
 public:
  // `perPage` bits are stored in each bitmap page of `pageSize` bytes.
  TPageBitmap(int64_t pageSize, int64_t perPage) : FPageSize(pageSize), FPerPage(perPage) {}

  size_t PageOf(int64_t index) const { return index / FPerPage; }
  bool Get(int64_t index) const { return (FBytes[ByteOf(index)] >> (index % FPerPage % 8)) & 1; }
  void Set(int64_t index, bool value) {
    uint8_t& byte = FBytes[ByteOf(index)];
    const auto mask = static_cast<uint8_t>(1 << (index % FPerPage % 8));
    byte = static_cast<uint8_t>(value ? byte | mask : byte & ~mask);
  }
  // The last clear bit up to `index`, -1 without one.
  int64_t LastClear(int64_t index) const {
    while (index >= 0 && Get(index))
      index -= index % FPerPage % 8 == 7 && FBytes[ByteOf(index)] == 0xFF ? 8 : 1;
    return index;
  }

  std::span<uint8_t> Page(size_t number) {
    return std::span(FBytes).subspan(number * FPageSize, FPageSize);
  }
  std::span<uint8_t> AppendPage(bool value) {
    FBytes.resize(FBytes.size() + FPageSize, value ? 0xFF : 0);
    return std::span(FBytes).last(FPageSize);
  }
  void SetPageCount(size_t count) { FBytes.resize(count * FPageSize); }

 private:
  size_t ByteOf(int64_t index) const { return PageOf(index) * FPageSize + index % FPerPage / 8; }

  int64_t FPageSize;
  int64_t FPerPage;
  std::vector<uint8_t> FBytes;
};

}  // namespace orv
