// Numbers in the driver's text files, section names and printer commands.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

namespace thermdrv {

// Parses leading blanks, an optional '-' and digits up to the first other character. A text without
// digits gives 0; a number that does not fit wraps around.
int32_t ParseDecimal(std::string_view text);

// Formats the number with leading zeros up to `width` digits, 30 at most; a '-' does not count.
std::string FormatDecimalPadded(int32_t value, int width = 0);

// The lowest `count` nibbles in capitals, most significant first.
std::string FormatHexDigits(uint32_t value, int count);

// "PAPER" and 12 give "PAPER12". Only the last four digits of a number are written.
std::string AppendNumber(std::string_view text, int number);

// Reads a list such as "1,2,5.10" or "1..10", where a '.' between two numbers stands for the range,
// into all but the last of `values`; the others become `missing`. Returns the count of numbers
// read, or -1 when the text is no such list.
int ParseIntList(std::string_view text, std::span<int32_t> values, int32_t missing);

}  // namespace thermdrv
