// The modules of a matrix symbol, and their conversion to the words that the caller gets.
#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

#include "barcode/frame/word_writer.h"

namespace barq {

class ModuleGrid {
 public:
  ModuleGrid(int rows, int columns)
      : FRows(rows), FColumns(columns), FModules(static_cast<size_t>(rows) * columns, 0) {}

  int Rows() const { return FRows; }
  int Columns() const { return FColumns; }

  // 1 is a dark module.
  uint8_t& At(int row, int column) {
    return FModules[static_cast<size_t>(row) * FColumns + column];
  }
  const uint8_t& At(int row, int column) const {
    return FModules[static_cast<size_t>(row) * FColumns + column];
  }

 private:
  int FRows;
  int FColumns;
  std::vector<uint8_t> FModules;
};

// Writes the modules row by row, each row closed by 666, the last followed by 1234. `dark` is the
// word of a dark module, 0 or 1.
inline void WriteModules(const ModuleGrid& grid, uint16_t* words, uint16_t dark = 1) {
  WordWriter writer(words);
  for (int row = 0; row < grid.Rows(); ++row) {
    for (int column = 0; column < grid.Columns(); ++column)
      writer.Put(grid.At(row, column) ^ dark ^ 1);
    writer.Put(kEndOfRow);
  }
  writer.Put(kEndOfSymbol);
}

}  // namespace barq
