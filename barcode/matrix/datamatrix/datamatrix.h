// Data Matrix ECC 200 symbols, as both entry points draw them.
#pragma once

#include <cstdint>
#include <string_view>

namespace barq {

// Writes the symbol's modules. For data that can't be encoded it writes a small placeholder and
// returns 1.
int32_t Male_datamatrix(std::u16string_view data, uint16_t* words, int32_t shape, int32_t rows,
                        int32_t columns);

}  // namespace barq
