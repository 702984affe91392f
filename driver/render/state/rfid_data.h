// The RFID contents of a label, as a label program has sent them. An empty string means that the
// program sent no such block.
#pragma once

#include <algorithm>
#include <array>
#include <bit>
#include <cstdint>
#include <string>
#include <string_view>

#include "base/little_endian.h"

namespace thermdrv {

// Reads a stored RFID record. Reading beyond its end gives 0 or an empty string.
class RfidRecord {
 public:
  explicit RfidRecord(std::string_view bytes = {}) : FBytes(bytes) {}
  explicit operator bool() const { return !FBytes.empty(); }

  int16_t Word(int64_t offset) const {
    const std::string_view word = Bytes(offset, 2);
    return word.size() == 2 ? base::LoadLe<int16_t>(word.data()) : 0;
  }
  std::string_view Bytes(int64_t offset, int64_t count) const {
    if (offset < 0 || offset > std::ssize(FBytes) || count < 0) return {};
    return FBytes.substr(offset, count);
  }

 private:
  std::string_view FBytes;
};

// The data for one area or one block of an RFID tag.
class RfidBlock : public RfidRecord {
 public:
  using RfidRecord::RfidRecord;

  int16_t TagType() const { return Word(2); }
  int16_t Flag() const { return Word(4); }
  int16_t Offset() const { return Word(6); }
  int16_t DataLength() const { return Word(8); }  // negative: the field is omitted
  int16_t Size() const { return Word(10); }
  int16_t LockMode() const { return Word(12); }
  int16_t RetryNum() const { return Word(14); }
  int16_t Flags() const { return Word(16); }
  int16_t LockStart() const { return Word(24); }
  int16_t LockLength() const { return Word(26); }
  std::string_view LockMap() const { return Bytes(28, 64); }  // a bit for each memory block
  std::string_view Data() const { return Bytes(152, DataLength()); }

  // Returns whether the data is the decimal number of a variable.
  bool NamesVariable() const { return Flags() & 0x100; }
};

struct RfidData {
  RfidBlock Field(int32_t code) const {
    const auto bits = static_cast<uint32_t>(code);
    const size_t index = std::countr_zero(bits);
    const bool known = std::has_single_bit(bits) && index < FieldBlocks.size();
    return known ? RfidBlock(FieldBlocks[index]) : RfidBlock();
  }

  std::array<std::string, 13> FieldBlocks;  // index: position of the field code's only set bit
  std::array<std::string, 130> IndexedBlocks;
  std::string EpcTable;
};

}  // namespace thermdrv
