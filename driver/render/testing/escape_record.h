// Builds the records that a label program sends.
#pragma once

#include <cstdint>
#include <initializer_list>
#include <string_view>
#include <utility>
#include <vector>

#include "driver/render/state/record_view.h"

namespace thermdrv::testing {

class EscapeRecord {
 public:
  // A record of `length` bytes: its length word, then zeros.
  explicit EscapeRecord(int length) : FBytes(length) { Words(0, {length}); }

  // Words(), Long() and Bytes() write at an offset. They enlarge the buffer if necessary, but not
  // the length that the record claims.
  EscapeRecord& Words(int offset, std::initializer_list<int> values) {
    for (const int value : values) Room(std::exchange(offset, offset + 2), 2).PutWord(0, value);
    return *this;
  }
  EscapeRecord& Long(int offset, int32_t value) {
    Room(offset, 4).PutLong(0, value);
    return *this;
  }
  EscapeRecord& Bytes(int offset, std::string_view bytes) {
    Room(offset, bytes.size()).PutBytes(0, bytes);
    return *this;
  }

  RecordView View() { return RecordView(FBytes); }
  std::vector<int> WordsAt(int offset, int count) {
    std::vector<int> words;
    for (int i = 0; i < count; ++i) words.push_back(View().Short(offset + 2 * i));
    return words;
  }

 private:
  RecordView Room(size_t offset, size_t size) {
    if (FBytes.size() < offset + size) FBytes.resize(offset + size);
    return View().Part(offset, size);
  }

  std::vector<uint8_t> FBytes;
};

}  // namespace thermdrv::testing
