// Breaks encoded text into lines or marked blocks, and joins it again.
#pragma once

#include <string>
#include <string_view>

namespace orv {

// Inserts CR LF behind every `blockSize` characters. A shorter text remains unchanged.
std::string InsertCR(std::string_view text, int blockSize);
std::string DeleteCR(std::string_view text);

// Encloses every `blockSize` characters, and the remaining ones, in the two marks.
std::string InsertBlocks(std::string_view text, std::string_view blockStart,
                         std::string_view blockEnd, int blockSize);

// Joins the texts between the marks. If the last end mark is missing, its block extends to the end.
std::string RemoveBlocks(std::string_view text, std::string_view blockStart,
                         std::string_view blockEnd);

}  // namespace orv
