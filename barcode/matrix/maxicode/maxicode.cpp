#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/matrix/maxicode/message.h"
#include "barcode/matrix/module_grid.h"
#include "symbology_tables.h"

namespace barq {
namespace {

constexpr int kRows = 33;
constexpr int kColumns = 30;

// The positions of the hexagons for a printer resolution. Every other row is shifted to the right.
struct Geometry {
  int DotsPerMm;
  int ColumnStep;
  int RowStep;  // in sixteenths of a dot
  int Shift;
  uint16_t BullseyeX;
  uint16_t BullseyeY;
};
constexpr Geometry kGeometries[] = {
    {8, 7, 96, 3, 75, 69}, {12, 10, 144, 5, 106, 104}, {24, 21, 300, 10, 211, 207}};

// Dark modules that show the orientation of the symbol, and two that fill a corner.
constexpr uint8_t kOrientation[][2] = {{0, 28},  {0, 29},  {9, 10},  {9, 11},  {10, 11},
                                       {15, 7},  {16, 8},  {16, 20}, {17, 20}, {22, 10},
                                       {23, 10}, {22, 17}, {23, 17}};

ModuleGrid DrawSymbol(const std::vector<uint16_t>& codewords) {
  // Bits are numbered from 1, because the grid has 0 for modules without a bit.
  std::array<uint8_t, 1 + kRows * kColumns> bits{};
  uint8_t* next = &bits[1];
  for (const uint16_t codeword : codewords) {
    for (int bit = 5; bit >= 0; --bit) *next++ = codeword >> bit & 1;
  }
  ModuleGrid grid(kRows, kColumns);
  for (int row = 0; row < kRows; ++row) {
    std::ranges::transform(kMaxicodeGrid[row], &grid.At(row, 0),
                           [&](int bit) { return bits[bit]; });
  }
  for (const auto& [row, column] : kOrientation) grid.At(row, column) = 1;
  return grid;
}

int32_t Male_ups(std::u16string_view data, uint16_t* xs, uint16_t* ys, int32_t mode,
                 int32_t dotsPerMm) {
  WordWriter xWriter(xs);
  WordWriter yWriter(ys);
  const auto geometry = std::find_if(std::begin(kGeometries), std::end(kGeometries),
                                     [&](const Geometry& g) { return g.DotsPerMm == dotsPerMm; });
  const bool known = geometry != std::end(kGeometries);
  xWriter.Put(known ? geometry->BullseyeX : 0);
  yWriter.Put(known ? geometry->BullseyeY : 0);

  const int32_t result = ResultOf([&] {
    const ModuleGrid grid = DrawSymbol(maxicode::CodewordsOf(data, mode));
    if (!known) return 0;
    for (int row = 0; row < kRows; ++row) {
      const int shift = row % 2 ? geometry->Shift : 0;
      std::array<uint16_t, kColumns> places;
      size_t dark = 0;
      for (int column = 0; column < kColumns; ++column) {
        places[dark] = static_cast<uint16_t>(column * geometry->ColumnStep + shift);
        dark += grid.At(row, column);
      }
      xWriter.Put({places.data(), dark});
      places.fill(static_cast<uint16_t>(row * geometry->RowStep / 16));
      yWriter.Put({places.data(), dark});
    }
    return 0;
  });
  xWriter.Put(kEndOfSymbol);
  return result;
}

}  // namespace
}  // namespace barq

int32_t ups_Barcode(const char16_t* data, uint16_t* xs, uint16_t* ys, int32_t mode,
                    int32_t dotsPerMm) {
  return barq::Male_ups(barq::DataOf(data), xs, ys, mode, dotsPerMm);
}
