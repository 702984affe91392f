// Breaks encoded text into lines or marked blocks, and joins it again.
#pragma once

#include <string>
#include <string_view>

namespace orv {

// Inserts CR LF after every complete run of `blockSize` characters. Shorter text stays as it is.
std::string InsertCR(std::string_view text, int blockSize);
std::string DeleteCR(std::string_view text);

// Puts every run of `blockSize` characters, and the rest, between the two marks.
std::string InsertBlocks(std::string_view text, std::string_view blockStart,
                         std::string_view blockEnd, int blockSize);

// Joins what stands between the marks. A last block without its end mark extends to the end.
std::string RemoveBlocks(std::string_view text, std::string_view blockStart,
                         std::string_view blockEnd);

}  // namespace orv
