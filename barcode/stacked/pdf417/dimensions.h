// Chooses the rows and columns of a PDF417 symbol.
#pragma once

#include <cstddef>
#include <cstdint>

namespace barq::pdf417 {

struct Dimensions {
  int Rows;
  int Columns;
};

// Chooses for a total number of codewords. `shape` is a hundred times the wanted ratio: larger
// numbers give more rows. Throws EncodeError when no symbol has the room.
Dimensions ChooseDimensions(size_t codewords, int32_t module, int32_t rowHeight, int32_t shape);

}  // namespace barq::pdf417
