#include "barcode/matrix/aztec/symbol.h"

#include <cstdlib>

namespace barq::aztec {
namespace {

constexpr int kGridSpacing = 16;  // the distance of the reference lines in full-range symbols

class Symbol {
 public:
  explicit Symbol(const SymbolSize& size)
      : FSize(size),
        FCoreRadius(size.Compact ? 5 : 7),
        FGrid(Side(size), Side(size)),
        FCentre(FGrid.Rows() / 2) {}

  ModuleGrid Draw(const BitString& modeMessage, std::span<const uint16_t> words) {
    if (!FSize.Compact) DrawReferenceGrid();
    DrawCore();
    DrawModeMessage(modeMessage);
    drawDominos(words);
    return std::move(FGrid);
  }

 private:
  // The distance from the centre, including the reference lines in between.
  static int Distance(const SymbolSize& size, int modules) {
    return size.Compact ? modules : modules + 1 + modules / (kGridSpacing - 1);
  }
  // Modules from the centre to the edge, without reference lines.
  static int Radius(const SymbolSize& size) { return (size.Compact ? 5 : 7) + 2 * size.Layers; }
  static int Side(const SymbolSize& size) {
    return 2 * Distance(size, Radius(size) - (size.Compact ? 0 : 1)) + 1;
  }

  uint8_t& At(int dx, int dy) { return FGrid.At(FCentre + dy, FCentre + dx); }

  void DrawReferenceGrid() {
    for (int dy = -FCentre; dy <= FCentre; ++dy)
      for (int dx = -FCentre; dx <= FCentre; ++dx)
        if ((dy % kGridSpacing == 0 && dx % 2 == 0) || (dx % kGridSpacing == 0 && dy % 2 == 0))
          At(dx, dy) = 1;
  }

  // Draws the bull's eye and the orientation marks around it.
  void DrawCore() {
    const int r = FCoreRadius;
    for (int dy = -r; dy <= r; ++dy) {
      for (int dx = -r; dx <= r; ++dx) {
        const int ring = std::max(std::abs(dx), std::abs(dy));
        if (ring < r) At(dx, dy) = ring % 2 == 0;
      }
    }
    for (const auto& [dx, dy] :
         {std::pair{-r, -r}, {1 - r, -r}, {-r, 1 - r}, {r, -r}, {r, 1 - r}, {r, r - 1}})
      At(dx, dy) = 1;
  }

  // Draws the mode message clockwise from the upper left, skipping the reference line in the middle
  // of each side.
  void DrawModeMessage(const BitString& message) {
    const int sideBits = FSize.Compact ? 7 : 10;
    for (int i = 0; i < 4 * sideBits; ++i) {
      const int offset = i % sideBits;
      const int along = offset - sideBits / 2 + (!FSize.Compact && offset >= 5 ? 1 : 0);
      if (message.Value(i, 1)) Turned(i / sideBits, along, -FCoreRadius) = 1;
    }
  }

  // Returns a module of the upper side, after the symbol was rotated clockwise by this number of
  // quarter turns.
  uint8_t& Turned(int quarters, int dx, int dy) {
    for (; quarters > 0; --quarters) {
      const int x = dx;
      dx = -dy;
      dy = x;
    }
    return At(dx, dy);
  }

  void drawDominos(std::span<const uint16_t> words) {
    const int wordBits = FSize.WordBits();
    int bit = -(FSize.Modules() % wordBits);  // the symbol starts with unused modules
    for (int layer = 0; layer < FSize.Layers; ++layer) {
      const int outer = Radius(FSize) - 2 * layer;  // modules from the centre
      const int length = 2 * outer + (FSize.Compact ? 1 : 0) - 2;
      // The sides are filled in the order left (downwards), bottom, right (upwards) and top.
      for (int side = 3; side >= 0; --side) {
        for (int i = 0; i < length; ++i) {
          for (int inward = 0; inward < 2; ++inward, ++bit) {
            if (bit < 0 || !(words[bit / wordBits] >> (wordBits - 1 - bit % wordBits) & 1))
              continue;
            // `Turned` expects positions on the upper side, where the data runs from right to left.
            Turned(side, Offset(outer, i), -Offset(outer, inward)) = 1;
          }
        }
      }
    }
  }

  // Returns the distance of the i-th module of a side from the centre, counted from the end of the
  // side.
  int Offset(int outer, int i) const {
    if (FSize.Compact) return outer - i;
    return i < outer ? Distance(FSize, outer - 1 - i) : -Distance(FSize, i - outer);
  }

  const SymbolSize FSize;
  const int FCoreRadius;
  ModuleGrid FGrid;
  const int FCentre;
};

}  // namespace

ModuleGrid drawAztSymbol(const SymbolSize& size, const BitString& modeMessage,
                         std::span<const uint16_t> words) {
  return Symbol(size).Draw(modeMessage, words);
}

}  // namespace barq::aztec
