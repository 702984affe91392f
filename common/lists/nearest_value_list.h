// Whole numbers that are allowed, such as the speeds of a printer, and the nearest one to a wish.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TNearestValueList {
 public:
  // What an empty list answers.
  int64_t ErrorValue() const { return FErrorValue; }
  void SetErrorValue(int64_t value) { FErrorValue = value; }

  const std::vector<int64_t>& Values() const { return FValues; }

  // The value's index, also when it was there already.
  size_t Add(int64_t value);
  void Sort();
  void Clear() { FValues.clear(); }

  // Needs the list sorted.
  int64_t FindNearest(int64_t value) const;

 private:
  std::vector<int64_t> FValues;
  int64_t FErrorValue = -1;
};

}  // namespace orv
