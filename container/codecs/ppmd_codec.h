// Compresses and expands whole buffers in PPMd variant I, revision 1, framed as in method 98 of the
// ZIP format.
#pragma once

#include <array>
#include <cstdint>
#include <span>
#include <vector>

namespace orv {

// Model order and model memory in MiB of the strengths 1 to 9.
inline constexpr std::array<uint8_t, 9> PPM_MO = {2, 3, 4, 5, 7, 8, 10, 13, 16};
inline constexpr std::array<uint8_t, 9> PPM_SA = {2, 3, 7, 16, 30, 30, 45, 100, 100};

// Returns 0, or -1 for an order outside 2 to 16, for memory outside 1 to 256 MiB, and when that
// memory cannot be allocated.
int PpmdCompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output, int modelOrder,
                    int megaBytes);

// Returns 0, or -1 if the data is damaged or expands to more than `most` bytes, or -2 if the memory
// for the model cannot be allocated.
int PpmdDecompressBuf(std::span<const uint8_t> input, std::vector<uint8_t>& output, size_t most);

}  // namespace orv
