#include "barcode/matrix/qr/function_patterns.h"

#include <algorithm>
#include <cstdlib>
#include <vector>

namespace barq::qr {
namespace {

class Painter {
 public:
  explicit Painter(int side) : FSymbol(side) {
    for (int row = 0; row < side; ++row)
      for (int column = 0; column < side; ++column) FSymbol.IsData.At(row, column) = 1;
  }

  void Set(int row, int column, bool dark) {
    FSymbol.Modules.At(row, column) = dark;
    FSymbol.IsData.At(row, column) = 0;
  }

  // Draws the part of a finder and its separator that lies in the symbol.
  void DrawFinder(int centreRow, int centreColumn) {
    const int side = FSymbol.Side();
    for (int row = std::max(0, centreRow - 4); row <= std::min(side - 1, centreRow + 4); ++row) {
      for (int column = std::max(0, centreColumn - 4);
           column <= std::min(side - 1, centreColumn + 4); ++column) {
        const int ring = std::max(std::abs(row - centreRow), std::abs(column - centreColumn));
        Set(row, column, ring != 2 && ring != 4);
      }
    }
  }

  void DrawTiming() {
    for (int i = 8; i <= FSymbol.Side() - 9; ++i) {
      Set(6, i, i % 2 == 0);
      Set(i, 6, i % 2 == 0);
    }
  }

  // Reserves the modules of the format information, which is written together with the mask. One
  // module next to them is always dark.
  void ReserveFormat() {
    const int side = FSymbol.Side();
    for (int i = 0; i <= 8; ++i) {
      if (i == 6) continue;
      Set(8, i, false);
      Set(i, 8, false);
    }
    for (int i = side - 8; i < side; ++i) {
      Set(8, i, false);
      Set(i, 8, false);
    }
    Set(side - 8, 8, true);
  }

  void DrawAlignment(int centreRow, int centreColumn) {
    for (int dy = -2; dy <= 2; ++dy)
      for (int dx = -2; dx <= 2; ++dx)
        Set(centreRow + dy, centreColumn + dx, std::max(std::abs(dx), std::abs(dy)) != 1);
  }

  void DrawVersion(int version) {
    int remainder = version;
    for (int i = 0; i < 12; ++i) remainder = remainder << 1 ^ (remainder >> 11) * 0x1F25;
    const int bits = version << 12 | remainder;
    const int start = FSymbol.Side() - 11;
    for (int i = 0; i < 18; ++i) {
      const bool dark = bits >> i & 1;
      Set(i / 3, start + i % 3, dark);
      Set(start + i % 3, i / 3, dark);
    }
  }

  void DrawModel1Edges() {
    const int side = FSymbol.Side();
    for (int row = side - 2; row < side; ++row)
      for (int column = side - 2; column < side; ++column)
        Set(row, column, row == side - 1 && column == side - 1);
    for (int end = 13; end < side; ++end) {
      if (!IsEdgeGroupEnd(side, end)) continue;
      for (int i = end - 3; i <= end; ++i) {
        Set(i, side - 1, true);
        Set(i, side - 2, false);
        Set(side - 1, i, true);
        Set(side - 2, i, false);
      }
    }
  }

  Symbol Take() { return std::move(FSymbol); }

 private:
  Symbol FSymbol;
};

// Returns the rows and columns of the alignment patterns' centres, in descending order.
std::vector<int> AlignmentCentres(int side) {
  const int gaps = (side - 14) / 28 + 1;
  const int step = (((side - gaps) * 2 - 26) / gaps + 1) / 4 * 2 + 2;
  std::vector<int> centres;
  for (int centre = side - 7; centre > 6 + step / 2; centre -= step) centres.push_back(centre);
  centres.push_back(6);
  return centres;
}

}  // namespace

bool IsEdgeGroupEnd(int side, int position) {
  return position >= 13 && position <= side - 9 && (side - 9 - position) % 8 == 0;
}

Symbol DrawFunctionPatterns(int model, int version) {
  const int side = 4 * version + 17;
  Painter painter(side);
  painter.DrawFinder(3, 3);
  painter.DrawFinder(3, side - 4);
  painter.DrawFinder(side - 4, 3);
  painter.DrawTiming();
  painter.ReserveFormat();
  if (model == 0) {
    painter.DrawModel1Edges();
    return painter.Take();
  }
  if (version >= 2) {
    const std::vector<int> centres = AlignmentCentres(side);
    const auto nearFinder = [&](int a, int b) { return a == 6 && (b == 6 || b == side - 7); };
    for (const int row : centres)
      for (const int column : centres)
        if (!nearFinder(row, column) && !nearFinder(column, row))
          painter.DrawAlignment(row, column);
  }
  if (version >= 7) painter.DrawVersion(version);
  return painter.Take();
}

}  // namespace barq::qr
