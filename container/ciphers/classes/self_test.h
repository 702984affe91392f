// One fixed text that every hash and cipher is tried on, against the answer that its class is known
// for.
#pragma once

#include <array>
#include <cstdint>

namespace orv {

using TestVector = std::array<uint8_t, 32>;

const TestVector& GetTestVector();

// Whether the constants behind all coders are as they were built. Every self-test asks for it.
bool InitTestIsOk();

}  // namespace orv
