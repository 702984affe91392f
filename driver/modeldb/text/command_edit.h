// Edits printer commands. A length-prefixed command has a 6-byte header whose bytes 3 to 5 hold the
// length of what follows as three decimal digits.
#pragma once

#include <string>
#include <string_view>

namespace thermdrv {

// Appends `name` and, in three digits, each number that is not -1 to the command, and updates its
// length. Returns the command unchanged when its header holds no usable length or the new length
// would exceed 999, and an empty text when there is nothing to append.
std::string AppendLengthPrefixedParam(std::string_view command, std::string_view name, int a = -1,
                                      int b = -1);

// Appends any bytes to the command and updates its length; see AppendLengthPrefixedParam.
std::string AppendToLengthPrefixedCommand(std::string_view command, std::string_view data);

// Replaces the first occurrence of the pattern. Does nothing if that would change the size of
// `data` to `capacity` or more.
void ReplaceFirstInBuffer(std::string& data, size_t capacity, std::string_view pattern,
                          std::string_view replacement);

}  // namespace thermdrv
