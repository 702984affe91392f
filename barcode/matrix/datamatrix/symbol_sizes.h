// The 30 sizes of Data Matrix ECC 200 symbols.
#pragma once

#include <cstddef>
#include <cstdint>
#include <span>

namespace barq::datamatrix {

struct SymbolSize {
  uint8_t Rows;
  uint8_t Columns;
  uint8_t RegionRows;  // without the finder and clock patterns of the region
  uint8_t RegionColumns;
  uint16_t DataWords;
  uint16_t CheckWords;
  uint8_t Blocks;  // interleaved Reed-Solomon blocks
};

// The sizes that are allowed for a symbol: all sizes of one shape, or a single one.
class SizeChoice {
 public:
  // If `rows` and `columns` are 0, all sizes of the shape are allowed. Throws EncodeError if there
  // is no such size.
  SizeChoice(bool rectangular, int rows, int columns);

  // Returns whether `count` codewords fill one of the sizes completely, even if another one is used
  // in the end.
  bool IsExactFit(size_t count) const;

  // Returns the smallest size for this number of codewords. Throws EncodeError if there is none.
  const SymbolSize& SizeFor(size_t count) const;

 private:
  std::span<const SymbolSize> FSizes;
};

}  // namespace barq::datamatrix
