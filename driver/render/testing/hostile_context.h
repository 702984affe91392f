// Random input for fuzz tests, mostly values at which code tends to break.
#pragma once

#include <cstdint>
#include <iterator>
#include <random>
#include <string>

#include "driver/render/testing/test_context.h"

namespace thermdrv::testing {

// A random generator with the same sequence in every run, unless the tests are shuffled.
class Dice {
 public:
  Dice();

  int Below(size_t count) { return static_cast<int>(FRandom() % count); }
  template <typename Items>
  const auto& Pick(const Items& items) {
    return items[Below(std::size(items))];
  }

  // Returns a random number, mostly a small one or one at the limit of an integer type.
  int32_t Number();
  // Returns a random string, mostly of digits and pieces of the driver's syntax.
  std::string Bytes();
  // Returns a record of `size` bytes whose words come from Number().
  std::string Record(size_t size);

 private:
  std::mt19937 FRandom;
};

// Chooses a random printer family, and random values for all that a label program or DEVMODE can
// set.
void MakeHostile(TestContext& context, Dice& dice);

}  // namespace thermdrv::testing
