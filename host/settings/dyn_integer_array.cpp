#include "host/settings/dyn_integer_array.h"

#include <algorithm>

namespace orv {

int32_t TDynIntegerArray::Value(int index) const {
  if (index < 0 || index >= Size()) throw EDynArrayOutOfBand();
  return FValues[index];
}

void TDynIntegerArray::SetValue(int index, int32_t value) {
  if (index < 0 || (index >= Size() && !AutoGrow)) throw EDynArrayOutOfBand();
  if (index >= Size()) {
    const int step = AutoGrowValue > 0 ? std::max(1, Size() / AutoGrowValue) : 1;
    FValues.resize(std::max(Size() + step, index + 1));
  }
  FValues[index] = value;
}

}  // namespace orv
