// Draws what the encoders return, as a printer would, for readers to read back.
#pragma once

#include <cstdint>
#include <span>
#include <vector>

namespace barq::testing {

// An image in grey levels, 255 white, with a quiet zone around what is drawn.
class SymbolImage {
 public:
  SymbolImage(int width, int height);

  int Width() const { return FWidth; }
  int Height() const { return FHeight; }
  uint8_t* Pixels() { return FPixels.data(); }
  const uint8_t* Pixels() const { return FPixels.data(); }

  void Fill(int x, int y, int width, int height, uint8_t level = 0);

 private:
  int FWidth;
  int FHeight;
  std::vector<uint8_t> FPixels;
};

// Draws one list of element widths, closed by 1234 or 0 1234, as bars of one height.
SymbolImage DrawBars(std::span<const uint16_t> words, int height = 80, int scale = 2);

// Draws rows of element widths, each closed by 666; 996 and 999 in them are marks, not widths.
SymbolImage DrawRowsOfBars(std::span<const uint16_t> words, int rowHeight, int scale = 2);

// Draws rows of modules, each closed by 666. `dark` is the word of a dark module.
SymbolImage DrawModules(std::span<const uint16_t> words, int moduleSize = 4, uint16_t dark = 1);

// Draws a MaxiCode symbol from its two lists of positions, for a printer of 8, 12 or 24 dots per
// mm. Callers draw the symbol rotated by 180 degrees; this picture is not rotated.
SymbolImage DrawHexagons(std::span<const uint16_t> xs, std::span<const uint16_t> ys, int dotsPerMm);

}  // namespace barq::testing
