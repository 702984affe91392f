// Turns a text into the data codewords of PDF417 and MicroPDF417.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

namespace barq::pdf417 {

inline constexpr size_t kMaxCodewords = 928;  // of a symbol, all in all

// Encodes the data. PDF417 begins in text compaction, but MicroPDF417 has no initial mode. Throws
// EncodeError for a character without a byte, a macro block without its numbers, and data that is
// too long for any symbol.
std::vector<uint16_t> kodiere(std::u16string_view data, bool startsInText);

}  // namespace barq::pdf417
