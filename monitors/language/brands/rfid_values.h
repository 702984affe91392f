// The forms that values of RFID tags take on their way from the printer to the one who asked.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace vlm {

// Turns pairs of hexadecimal digits into bytes. A character that is no digit counts as 16.
std::string HexTextToBytes(std::string_view text);

// The table's value for the bit `value` of the mask. The table has one value for each bit that is
// set in the mask, from the lowest on. 128 when there is none.
int16_t MaskedTableValue(int value, int mask, std::span<const int16_t> table);

}  // namespace vlm
