// The 30 sizes of Data Matrix ECC 200 symbols.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace barq::datamatrix {

struct SymbolSize {
  uint8_t Rows;
  uint8_t Columns;
  uint8_t RegionRows;  // a data region without its finder and clock patterns
  uint8_t RegionColumns;
  uint16_t DataWords;
  uint16_t CheckWords;
  uint8_t Blocks;  // interleaved Reed-Solomon blocks
};

// Which sizes a symbol may take: all of one shape, or one of them.
class SizeChoice {
 public:
  // With 0 rows and columns every size of the shape is allowed. Throws EncodeError when no size has
  // the given ones.
  SizeChoice(bool rectangular, int rows, int columns);

  // Whether `count` codewords would fill one of the sizes, be it the one that is chosen in the end.
  bool IsExactFit(size_t count) const;

  // The first size that holds the codewords; throws EncodeError when there is none.
  const SymbolSize& SizeFor(size_t count) const;

 private:
  std::span<const SymbolSize> FSizes;
};

}  // namespace barq::datamatrix
