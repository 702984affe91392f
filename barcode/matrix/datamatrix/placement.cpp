#include "barcode/matrix/datamatrix/placement.h"

#include <array>
#include <map>

namespace barq::datamatrix {
namespace {

// The modules of all data regions, without the finder patterns between them.
class MappingMatrix {
 public:
  MappingMatrix(int rows, int columns) : FRows(rows), FColumns(columns), FTaken(rows, columns) {}

  // Calls place(row, column, codeword, bit) for each module of a codeword. Calls placeDark(row,
  // column) for the dark modules in a corner that no codeword fills.
  template <typename Place, typename PlaceDark>
  void Walk(Place place, PlaceDark placeDark) {
    int codeword = 0;
    const auto module = [&](int row, int column, int bit) {
      if (row < 0) {
        row += FRows;
        column += 4 - (FRows + 4) % 8;
      }
      if (column < 0) {
        column += FColumns;
        row += 4 - (FColumns + 4) % 8;
      }
      FTaken.At(row, column) = 1;
      place(row, column, codeword, bit);
    };
    // Places a codeword in eight modules, most significant bit first. Negative positions count from
    // the opposite edge.
    const auto corner = [&](const int(&places)[8][2]) {
      for (int bit = 0; bit < 8; ++bit) {
        const auto [row, column] = places[bit];
        module(row < 0 ? row + FRows : row, column < 0 ? column + FColumns : column, bit);
      }
      ++codeword;
    };
    const auto ordinary = [&](int row, int column) {
      static constexpr int kOffsets[8][2] = {{-2, -2}, {-2, -1}, {-1, -2}, {-1, -1},
                                             {-1, 0},  {0, -2},  {0, -1},  {0, 0}};
      for (int bit = 0; bit < 8; ++bit)
        module(row + kOffsets[bit][0], column + kOffsets[bit][1], bit);
      ++codeword;
    };

    int row = 4;
    int column = 0;
    do {
      if (row == FRows && column == 0)
        corner({{-1, 0}, {-1, 1}, {-1, 2}, {0, -2}, {0, -1}, {1, -1}, {2, -1}, {3, -1}});
      if (row == FRows - 2 && column == 0 && FColumns % 4 != 0)
        corner({{-3, 0}, {-2, 0}, {-1, 0}, {0, -4}, {0, -3}, {0, -2}, {0, -1}, {1, -1}});
      if (row == FRows - 2 && column == 0 && FColumns % 8 == 4)
        corner({{-3, 0}, {-2, 0}, {-1, 0}, {0, -2}, {0, -1}, {1, -1}, {2, -1}, {3, -1}});
      if (row == FRows + 4 && column == 2 && FColumns % 8 == 0)
        corner({{-1, 0}, {-1, -1}, {0, -3}, {0, -2}, {0, -1}, {1, -3}, {1, -2}, {1, -1}});
      do {  // up and to the right
        if (row < FRows && column >= 0 && !FTaken.At(row, column)) ordinary(row, column);
        row -= 2;
        column += 2;
      } while (row >= 0 && column < FColumns);
      row += 1;
      column += 3;
      do {  // down and to the left
        if (row >= 0 && column < FColumns && !FTaken.At(row, column)) ordinary(row, column);
        row += 2;
        column -= 2;
      } while (row < FRows && column >= 0);
      row += 3;
      column += 1;
    } while (row < FRows || column < FColumns);

    if (!FTaken.At(FRows - 1, FColumns - 1)) {
      placeDark(FRows - 1, FColumns - 1);
      placeDark(FRows - 2, FColumns - 2);
    }
  }

 private:
  int FRows;
  int FColumns;
  ModuleGrid FTaken;
};

// Each region has a dark edge at the left and below, and a dashed one at the right and above.
void DrawFinderPatterns(ModuleGrid& symbol, const SymbolSize& size) {
  const int height = size.RegionRows + 2;
  const int width = size.RegionColumns + 2;
  for (int row = 0; row < symbol.Rows(); ++row) {
    for (int column = 0; column < symbol.Columns(); ++column) {
      if (column % width == 0 || row % height == height - 1)
        symbol.At(row, column) = 1;
      else if (row % height == 0)
        symbol.At(row, column) = column % 2 == 0;
      else if (column % width == width - 1)
        symbol.At(row, column) = row % 2 == 1;
    }
  }
}

// The data that all symbols of a size share.
struct Layout {
  explicit Layout(const SymbolSize& size)
      : Patterns(size.Rows, size.Columns), Places(size.DataWords + size.CheckWords) {
    const auto module = [&](int row, int column) -> uint8_t& {
      return Patterns.At(row + 1 + 2 * (row / size.RegionRows),
                         column + 1 + 2 * (column / size.RegionColumns));
    };
    const int regionsDown = size.Rows / (size.RegionRows + 2);
    const int regionsAcross = size.Columns / (size.RegionColumns + 2);
    MappingMatrix(regionsDown * size.RegionRows, regionsAcross * size.RegionColumns)
        .Walk(
            [&](int row, int column, int codeword, int bit) {
              Places[codeword][bit] =
                  static_cast<uint16_t>(&module(row, column) - &Patterns.At(0, 0));
            },
            [&](int row, int column) { module(row, column) = 1; });
    DrawFinderPatterns(Patterns, size);
  }

  ModuleGrid Patterns;
  // The index of the module for each bit of each codeword, counted row by row.
  std::vector<std::array<uint16_t, 8>> Places;
};

// Calculating a layout takes as long as the rest of a symbol, so layouts are cached. A run of
// labels needs few sizes.
const Layout& LayoutOf(const SymbolSize& size) {
  thread_local std::map<std::pair<int, int>, Layout> layouts;
  return layouts.try_emplace({size.Rows, size.Columns}, size).first->second;
}

}  // namespace

ModuleGrid rsgrdenc_place_symbols_in_matrix(const SymbolSize& size,
                                            std::span<const uint16_t> codewords) {
  const Layout& layout = LayoutOf(size);
  ModuleGrid symbol = layout.Patterns;
  uint8_t* const modules = &symbol.At(0, 0);
  for (size_t i = 0; i < layout.Places.size(); ++i) {
    const std::array<uint16_t, 8> places = layout.Places[i];
    const uint16_t codeword = codewords[i];
    for (int bit = 0; bit < 8; ++bit) modules[places[bit]] = codeword >> (7 - bit) & 1;
  }
  return symbol;
}

}  // namespace barq::datamatrix
