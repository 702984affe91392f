#include "barcode/matrix/qr/function_patterns.h"
#include "barcode/matrix/qr/symbol.h"

namespace barq::qr {
namespace {

class BitReader {
 public:
  explicit BitReader(std::span<const uint16_t> codewords) : FCodewords(codewords) {}

  // Returns the next bit, or 0 after the last codeword.
  bool Next() {
    const size_t index = FPosition / 8;
    const bool bit = index < FCodewords.size() && (FCodewords[index] >> (7 - FPosition % 8) & 1);
    ++FPosition;
    return bit;
  }

 private:
  std::span<const uint16_t> FCodewords;
  size_t FPosition = 0;
};

// Places the bits in columns that are two modules wide, upwards and downwards in turn, starting at
// the right edge.
void PlaceModel2(Symbol& symbol, BitReader bits) {
  const int side = symbol.Side();
  bool up = true;
  for (int right = side - 1; right > 0; right -= 2, up = !up) {
    if (right == 6) --right;  // skips the timing pattern
    for (int i = 0; i < side; ++i) {
      const int row = up ? side - 1 - i : i;
      for (const int column : {right, right - 1})
        if (symbol.IsData.At(row, column)) symbol.Modules.At(row, column) = bits.Next();
    }
  }
}

// Places each codeword of a Model 1 symbol in a block of eight modules.
class Model1Placement {
 public:
  Model1Placement(Symbol& symbol, BitReader bits) : FSymbol(symbol), FBits(bits) {}

  void Place() {
    const int side = FSymbol.Side();
    for (int top = side - 4; top >= 9; top -= 4)
      if (!IsEdgeGroupEnd(side, top + 3)) PlaceTall(top, side - 2);
    for (int top = side - 4; top >= 9; top -= 4) PlaceTall(top, side - 4);
    for (int top = side - 2; top >= 9; top -= 2) PlaceWide(top, side - 8);
    for (int left = side - 12; left >= 9; left -= 4) {
      if (!IsEdgeGroupEnd(side, left + 3)) PlaceWide(side - 2, left);
      for (int top = side - 4; top >= 7; top -= 2) PlaceWide(top, left);
      for (const int top : {4, 2, 0}) PlaceWide(top, left);
    }
    for (const int left : {7, 4, 2, 0})
      for (int top = side - 12; top >= 9; top -= 4) PlaceTall(top, left);
  }

 private:
  void PlaceTall(int top, int left) { PlaceBlock(top, left, 4, 2); }
  void PlaceWide(int top, int left) { PlaceBlock(top, left, 2, 4); }

  // Places a codeword from the lower right module of its block to the upper left one.
  void PlaceBlock(int top, int left, int height, int width) {
    for (int row = top + height - 1; row >= top; --row) {
      for (int column = left + width - 1; column >= left; --column) {
        const bool dark = FBits.Next();
        if (FSymbol.IsData.At(row, column)) FSymbol.Modules.At(row, column) = dark;
      }
    }
  }

  Symbol& FSymbol;
  BitReader FBits;
};

}  // namespace

Symbol set_pattern(int model, int version, std::span<const uint16_t> codewords) {
  Symbol symbol = DrawFunctionPatterns(model, version);
  if (model == 0)
    Model1Placement(symbol, BitReader(codewords)).Place();
  else
    PlaceModel2(symbol, BitReader(codewords));
  return symbol;
}

}  // namespace barq::qr
