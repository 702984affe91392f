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
  // Throws EDynArrayOutOfBand for an index outside the array.
  int32_t Value(int index) const;
  // Sets the value, and enlarges the array if AutoGrow is on. Throws EDynArrayOutOfBand for a
  // negative index, and for one behind the end if AutoGrow is off.
  void SetValue(int index, int32_t value);

  bool AutoGrow = true;
  // The array grows by its size divided by this number, and at least by one. 0 means by one.
  int AutoGrowValue = 0;

 private:
  std::vector<int32_t> FValues;
};

}  // namespace orv
