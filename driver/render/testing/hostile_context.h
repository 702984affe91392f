// Random input for fuzz tests, drawn to the values at which code breaks.
#pragma once

#include <cstdint>
#include <iterator>
#include <random>
#include <string>

#include "driver/render/testing/test_context.h"

namespace thermdrv::testing {

// Gives the same in every run, unless the tests are shuffled.
class Dice {
 public:
  Dice();

  int Below(size_t count) { return static_cast<int>(FRandom() % count); }
  template <typename Items>
  const auto& Pick(const Items& items) {
    return items[Below(std::size(items))];
  }

  // Mostly small, or at the edge of a type.
  int32_t Number();
  // Mostly digits and pieces of the driver's own syntax.
  std::string Bytes();
  // Words as Number gives them.
  std::string Record(size_t size);

 private:
  std::mt19937 FRandom;
};

// Chooses a printer family, and sets all that a label program or a DEVMODE can set.
void MakeHostile(TestContext& context, Dice& dice);

}  // namespace thermdrv::testing
