// Tests a hash or cipher with a fixed text, and compares the result with the known one of its
// class.
#pragma once

#include <array>
#include <cstdint>

namespace orv {

using TestVector = std::array<uint8_t, 32>;

const TestVector& GetTestVector();

// Returns whether the constants of all algorithms are unchanged. Every self-test checks this.
bool InitTestIsOk();

}  // namespace orv
