// Chooses the rows and columns of a PDF417 symbol.
#pragma once

#include <cstddef>
#include <cstdint>

namespace barq::pdf417 {

struct Dimensions {
  int Rows;
  int Columns;
};

// Returns the dimensions for this number of codewords. `shape` is the wanted ratio in percent:
// larger values result in more rows. Throws EncodeError if no symbol is large enough.
Dimensions ChooseDimensions(size_t codewords, int32_t module, int32_t rowHeight, int32_t shape);

}  // namespace barq::pdf417
