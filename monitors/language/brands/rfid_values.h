// The forms that values of RFID tags take on their way from the printer to the one who asked.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace vlm {

// Two characters a byte; one that is no digit counts as 16.
std::string HexTextToBytes(std::string_view text);

// The entry that belongs to the bit `value` of the mask: the table has one for each set bit, from
// the lowest on. 128 when there is none.
int16_t MaskedTableValue(int value, int mask, std::span<const int16_t> table);

}  // namespace vlm
