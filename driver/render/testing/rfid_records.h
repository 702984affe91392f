// The RFID records of a label program, for tests.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <string>
#include <string_view>

#include "base/little_endian.h"

namespace thermdrv::testing {

// Returns a record of `size` bytes that begins with the words, followed by the tail.
inline std::string RecordOfWords(std::initializer_list<int16_t> words, size_t size,
                                 std::string_view tail = {}) {
  std::string record(size, '\0');
  size_t at = 0;
  for (const int16_t word : words) base::StoreLe<int16_t>(&record[2 * at++], word);
  return record.append(tail);
}

struct TestRfidBlock {
  std::string Data;
  int16_t TagType = 1;
  int16_t Offset = 0;
  int16_t LockMode = 0;
  int16_t Flags = 0;

  operator std::string() const {
    const auto length = static_cast<int16_t>(Data.size());
    return RecordOfWords({153, TagType, 0, Offset, length, 0, LockMode, 0, Flags}, 152, Data);
  }
};

}  // namespace thermdrv::testing
