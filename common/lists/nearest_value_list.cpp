#include "common/lists/nearest_value_list.h"

#include <algorithm>
#include <cstdlib>

namespace orv {

size_t TNearestValueList::Add(int64_t value) {
  const auto found = std::find(FValues.begin(), FValues.end(), value);
  const size_t index = found - FValues.begin();
  if (found == FValues.end()) FValues.push_back(value);
  return index;
}

void TNearestValueList::Sort() {
  std::sort(FValues.begin(), FValues.end());
}

int64_t TNearestValueList::FindNearest(int64_t value) const {
  if (FValues.empty()) return FErrorValue;
  size_t low = 0;
  size_t high = FValues.size() - 1;
  size_t middle = 0;
  while (high - low > 1) {
    middle = low + (high - low) / 2;
    (value < FValues[middle] ? high : low) = middle;
  }
  // When two values are equally near, the one at which the search ended is used.
  const size_t before = middle == 0 ? 0 : middle - 1;
  if (value - FValues[before] < std::abs(value - FValues[middle])) middle = before;
  const size_t after = std::min(middle + 1, FValues.size() - 1);
  if (FValues[after] - value < std::abs(value - FValues[middle])) middle = after;
  return FValues[middle];
}

}  // namespace orv
