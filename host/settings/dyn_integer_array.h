// A list of integers that grows when it is written to past its end.
#pragma once

#include <cstdint>
#include <stdexcept>
#include <vector>

namespace orv {

struct EDynArrayError : std::runtime_error {
  using std::runtime_error::runtime_error;
};
struct EDynArrayOutOfBand : EDynArrayError {
  EDynArrayOutOfBand() : EDynArrayError("Out of band") {}
};

class TDynIntegerArray {
 public:
  explicit TDynIntegerArray(int size = 4) : FValues(size) {}

  int Size() const { return static_cast<int>(FValues.size()); }
  // Both throw EDynArrayOutOfBand.
  int32_t Value(int index) const;
  void SetValue(int index, int32_t value);

  bool AutoGrow = true;
  // It grows by its size divided by this, and by one at least.
  int AutoGrowValue = 0;

 private:
  std::vector<int32_t> FValues;
};

}  // namespace orv
