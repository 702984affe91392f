#include "barcode/testing/symbol_image.h"

#include <algorithm>
#include <cmath>
#include <numeric>

#include "barcode/frame/word_writer.h"

namespace barq::testing {
namespace {

using Row = std::vector<uint16_t>;

// Codablock F has these marks beside its start and stop characters.
bool IsMark(uint16_t word) {
  return word == 996 || word == 999;
}

std::vector<Row> SplitRows(std::span<const uint16_t> words) {
  std::vector<Row> rows(1);
  for (const uint16_t word : words) {
    if (word == kEndOfSymbol) break;
    if (word == kEndOfRow)
      rows.emplace_back();
    else
      rows.back().push_back(word);
  }
  if (rows.back().empty()) rows.pop_back();
  return rows;
}

}  // namespace

SymbolImage::SymbolImage(int width, int height)
    : FWidth(width), FHeight(height), FPixels(static_cast<size_t>(width) * height, 255) {}

void SymbolImage::Fill(int x, int y, int width, int height, uint8_t level) {
  for (int row = y; row < y + height; ++row)
    std::fill_n(FPixels.begin() + static_cast<ptrdiff_t>(row) * FWidth + x, width, level);
}

SymbolImage DrawRowsOfBars(std::span<const uint16_t> words, int rowHeight, int scale) {
  const std::vector<Row> rows = SplitRows(words);
  const auto widthOf = [](const Row& row) {
    return std::accumulate(row.begin(), row.end(), 0, [](int sum, uint16_t word) {
      return sum + (IsMark(word) ? 0 : word & ~kGuardBar);
    });
  };
  int widest = 0;
  for (const Row& row : rows) widest = std::max(widest, widthOf(row));
  const int quiet = 20 * scale;
  SymbolImage image(widest * scale + 2 * quiet,
                    static_cast<int>(rows.size()) * rowHeight * scale + 2 * quiet);
  int y = quiet;
  for (const Row& row : rows) {
    int x = quiet;
    bool bar = true;
    for (const uint16_t word : row) {
      if (IsMark(word)) continue;
      const int width = (word & ~kGuardBar) * scale;
      if (bar) image.Fill(x, y, width, rowHeight * scale);
      x += width;
      bar = !bar;
    }
    y += rowHeight * scale;
  }
  return image;
}

SymbolImage DrawBars(std::span<const uint16_t> words, int height, int scale) {
  return DrawRowsOfBars(words, std::max(1, height / scale), scale);
}

SymbolImage DrawModules(std::span<const uint16_t> words, int moduleSize, uint16_t dark) {
  const std::vector<Row> rows = SplitRows(words);
  const int quiet = 10 * moduleSize;
  const int columns = rows.empty() ? 0 : static_cast<int>(rows.front().size());
  SymbolImage image(columns * moduleSize + 2 * quiet,
                    static_cast<int>(rows.size()) * moduleSize + 2 * quiet);
  for (size_t row = 0; row < rows.size(); ++row)
    for (size_t column = 0; column < rows[row].size(); ++column)
      if (rows[row][column] == dark)
        image.Fill(quiet + static_cast<int>(column) * moduleSize,
                   quiet + static_cast<int>(row) * moduleSize, moduleSize, moduleSize);
  return image;
}

SymbolImage DrawHexagons(std::span<const uint16_t> xs, std::span<const uint16_t> ys,
                         int dotsPerMm) {
  struct Stamps {
    int Hexagon, Bullseye, Width, Height, OffsetX, OffsetY;
  };
  const Stamps stamps = dotsPerMm == 8    ? Stamps{8, 62, 212, 200, 13, 7}
                        : dotsPerMm == 12 ? Stamps{12, 92, 304, 300, 18, 10}
                                          : Stamps{24, 186, 631, 625, 24, 8};
  const int quiet = 4 * stamps.Hexagon;
  SymbolImage image(stamps.Width + 2 * quiet, stamps.Height + 2 * quiet);
  const double radius = stamps.Bullseye / 2.0;
  const int left = quiet + stamps.Hexagon + xs[0] - stamps.OffsetX;
  const int top = quiet + stamps.Hexagon + ys[0] - stamps.OffsetY;
  for (int y = 0; y < stamps.Bullseye; ++y) {
    for (int x = 0; x < stamps.Bullseye; ++x) {
      const double ring = std::hypot(x + 0.5 - radius, y + 0.5 - radius) / radius * 6;
      if (ring < 6 && static_cast<int>(ring) % 2 == 1) image.Fill(left + x, top + y, 1, 1);
    }
  }
  for (size_t i = 1; i < xs.size() && xs[i] != kEndOfSymbol; ++i) {
    for (int row = 1; row < stamps.Hexagon - 1; ++row) {
      const int run = 2 * std::min(row, stamps.Hexagon - 1 - row);
      image.Fill(quiet + xs[i] + (stamps.Hexagon - run) / 2, quiet + ys[i] + row, run, 1);
    }
  }
  return image;
}

}  // namespace barq::testing
