// Numbers in the driver's text files, section names and printer commands.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace thermdrv {

// Leading blanks, an optional '-', then digits up to the first character that is none. A text
// without digits is 0; a number that does not fit wraps around.
int32_t ParseDecimal(std::string_view text);

// The digits with zeros in front up to `width` (30 at most); a '-' does not count towards the
// width.
std::string FormatDecimalPadded(int32_t value, int width = 0);

// The lowest `count` nibbles in capitals, most significant first.
std::string FormatHexDigits(uint32_t value, int count);

// "PAPER" and 12 give "PAPER12". Only the last four digits of a number are written.
std::string AppendNumber(std::string_view text, int number);

// Reads a list such as "1,2,5.10" or "1..10", a '.' standing for the range between two numbers,
// into all but the last of `values`; the others become `missing`. Gives the count of numbers read,
// or -1 when the text is no such list.
int ParseIntList(std::string_view text, std::span<int32_t> values, int32_t missing);

}  // namespace thermdrv
