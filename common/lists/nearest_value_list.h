// Whole numbers that are allowed, such as the speeds of a printer, and the nearest one to a wish.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TNearestValueList {
 public:
  // The result of FindNearest for an empty list.
  int64_t ErrorValue() const { return FErrorValue; }
  void SetErrorValue(int64_t value) { FErrorValue = value; }

  const std::vector<int64_t>& Values() const { return FValues; }

  // Returns the value's index, also when the list already had it.
  size_t Add(int64_t value);
  void Sort();
  void Clear() { FValues.clear(); }

  // The list must be sorted.
  int64_t FindNearest(int64_t value) const;

 private:
  std::vector<int64_t> FValues;
  int64_t FErrorValue = -1;
};

}  // namespace orv
