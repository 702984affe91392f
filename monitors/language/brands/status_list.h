// Fills the list of conditions in a status record. Conditions that do not fit are left out.
#pragma once

#include <algorithm>
#include "monitors/language/status/status_record.h"

namespace vlm {

// The number of words. The last five contain levels, such as those of ink, if the brand reports
// any.
inline constexpr size_t kStatusWords = 20, kFirstLevelWord = 15;

class StatusList {
 public:
  explicit StatusList(PrinterStatusRecord& record, size_t room = kStatusWords)
      : FRecord(record), FRoom(room) {}

  size_t Size() const { return FSize; }

  void Add(int32_t code) {
    if (FSize < FRoom) FRecord.StatusWords[FSize++] = static_cast<int16_t>(code);
  }
  bool Has(int32_t code) const {
    for (size_t i = 0; i < FSize; ++i)
      if (FRecord.StatusWords[i] == code) return true;
    return false;
  }
  void AddOnce(int32_t code) {
    if (!Has(code)) Add(code);
  }

 private:
  PrinterStatusRecord& FRecord;
  const size_t FRoom;
  size_t FSize = 0;
};

}  // namespace vlm
