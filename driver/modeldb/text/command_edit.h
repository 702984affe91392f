// Edits printer commands. A length-prefixed command has a 6-byte header whose bytes 3 to 5 hold the
// length of what follows as three decimal digits.
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

// The command with `name` and each number that is not -1, in three digits, at its end and the
// length raised; unchanged when its header holds no usable length; empty when there is nothing to
// append.
std::string AppendLengthPrefixedParam(std::string_view command, std::string_view name, int a = -1,
                                      int b = -1);

// The same with any bytes.
std::string AppendToLengthPrefixedCommand(std::string_view command, std::string_view data);

// Replaces the first occurrence of the pattern, unless the data would grow or shrink to a size that
// is not below the capacity.
void ReplaceFirstInBuffer(std::string& data, size_t capacity, std::string_view pattern,
                          std::string_view replacement);

}  // namespace thermdrv
