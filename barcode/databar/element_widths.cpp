#include "barcode/databar/element_widths.h"

namespace barq::databar {
namespace {

constexpr int kMostModules = 20;

// Binomial coefficients. They are 0 where more elements are chosen than there are.
constexpr auto kCombinations = [] {
  std::array<std::array<int, kMostModules>, kMostModules> table{};
  for (int n = 0; n < kMostModules; ++n) {
    table[n][0] = 1;
    for (int r = 1; r <= n; ++r) table[n][r] = table[n - 1][r - 1] + (r < n ? table[n - 1][r] : 0);
  }
  return table;
}();

int Combinations(int n, int r) {
  return n < 0 || r < 0 ? 0 : kCombinations[n][r];
}

// Returns the number of ways in which the widths of `elements` elements can add up to `modules`.
int Fillings(int modules, int elements) {
  return Combinations(modules - 1, elements - 1);
}

}  // namespace

void getRSSwidths(int value, int modules, int widest, bool narrow, std::span<uint8_t> widths) {
  bool hasNarrow = false;
  for (size_t i = 0; i + 1 < widths.size(); ++i) {
    const int others = static_cast<int>(widths.size() - i) - 1;
    for (int width = 1;; ++width) {
      const int rest = modules - width;
      int ways = Fillings(rest, others);
      // Subtracts the ways in which no element has a width of one module.
      if (narrow && !hasNarrow && width > 1) ways -= Fillings(rest - others, others);
      // Subtracts the ways in which an element is too wide.
      if (others > 1) {
        for (int wide = rest - others + 1; wide > widest; --wide)
          ways -= others * Fillings(rest - wide, others - 1);
      } else if (rest > widest) {
        --ways;
      }
      if (value < ways) {
        widths[i] = static_cast<uint8_t>(width);
        modules = rest;
        hasNarrow = hasNarrow || width == 1;
        break;
      }
      value -= ways;
    }
  }
  widths.back() = static_cast<uint8_t>(modules);
}

}  // namespace barq::databar
