// Chooses the encodation scheme that needs the fewest codewords for the following data.
#pragma once

#include <cstdint>
#include <span>

namespace barq::datamatrix {

// The numbers are the codewords that switch to the schemes.
enum class Scheme : uint8_t {
  C40 = 230,
  Base256 = 231,
  X12 = 238,
  Text = 239,
  Edifact = 240,
  Ascii = 254,
};

// `values` starts at the value to encode next and holds the end mark.
Scheme find_best_compaction(std::span<const uint16_t> values, Scheme current);

}  // namespace barq::datamatrix
