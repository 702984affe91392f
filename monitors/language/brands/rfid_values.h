// Converts values of RFID tags from the form of the printer to that of the report.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace vlm {

// Converts pairs of hexadecimal digits to bytes. Other characters have the value 16.
std::string HexTextToBytes(std::string_view text);

// Returns the table's value for the bit `value` of the mask, or 128 if there is none. The table
// contains a value for each bit that is set in the mask, beginning with the lowest one.
int16_t MaskedTableValue(int value, int mask, std::span<const int16_t> table);

}  // namespace vlm
