#include <algorithm>
#include <array>
#include <cstdlib>

#include "barcode/matrix/qr/symbol.h"

namespace barq::qr {
namespace {

constexpr int kMaskPeriod = 12;  // every mask repeats after this many rows and columns

constexpr bool IsMasked(int mask, int row, int column) {
  switch (mask) {
    case 0:
      return (row + column) % 2 == 0;
    case 1:
      return row % 2 == 0;
    case 2:
      return column % 3 == 0;
    case 3:
      return (row + column) % 3 == 0;
    case 4:
      return (row / 2 + column / 3) % 2 == 0;
    case 5:
      return row * column % 2 + row * column % 3 == 0;
    case 6:
      return (row * column % 2 + row * column % 3) % 2 == 0;
    default:
      return ((row + column) % 2 + row * column % 3) % 2 == 0;
  }
}

constexpr auto kMaskPatterns = [] {
  std::array<std::array<std::array<uint8_t, kMaskPeriod>, kMaskPeriod>, kMasks> patterns{};
  for (int mask = 0; mask < kMasks; ++mask)
    for (int row = 0; row < kMaskPeriod; ++row)
      for (int column = 0; column < kMaskPeriod; ++column)
        patterns[mask][row][column] = IsMasked(mask, row, column);
  return patterns;
}();

// Writes the format information. The level and the mask are encoded in 15 bits that allow
// correcting three errors.
void add_mask(ModuleGrid& modules, int model, Level level, int mask) {
  constexpr int kLevelBits[] = {0b01, 0b00, 0b11, 0b10};
  const int data = kLevelBits[static_cast<int>(level)] << 3 | mask;
  int remainder = data;
  for (int i = 0; i < 10; ++i) remainder = remainder << 1 ^ (remainder >> 9) * 0x537;
  const int bits = (data << 10 | remainder) ^ (model == 0 ? 0x2825 : 0x5412);

  const int side = modules.Rows();
  for (int i = 0; i < 15; ++i) {
    const uint8_t dark = bits >> i & 1;
    // The first copy is around the upper left finder. It skips the timing patterns.
    if (i < 8)
      modules.At(i < 6 ? i : i + 1, 8) = dark;
    else
      modules.At(8, i == 8 ? 7 : 14 - i) = dark;
    // The second copy is split between the other two finders.
    if (i < 8)
      modules.At(8, side - 1 - i) = dark;
    else
      modules.At(side - 15 + i, 8) = dark;
  }
}

// Counts the squares of two by two modules of one colour.
int check_block(const ModuleGrid& modules) {
  int count = 0;
  for (int row = 0; row + 1 < modules.Rows(); ++row) {
    const uint8_t* upper = &modules.At(row, 0);
    const uint8_t* lower = &modules.At(row + 1, 0);
    for (int column = 0; column + 1 < modules.Columns(); ++column) {
      const int dark = upper[column] + upper[column + 1] + lower[column] + lower[column + 1];
      count += (dark & 3) == 0;
    }
  }
  return count;
}

// Searches a row or column for long runs and for patterns that look like a finder.
class LineCheck {
 public:
  int Penalty(const uint8_t* modules, int count, int stride) {
    // The runs alternate between light and dark. The first one is light and may be empty.
    FCount = 0;
    uint8_t colour = 0;
    int length = 0;
    for (int i = 0; i < count; ++i) {
      if (modules[i * stride] != colour) {
        FRuns[FCount++] = length;
        colour = !colour;
        length = 0;
      }
      ++length;
    }
    FRuns[FCount++] = length;

    int penalty = 0;
    for (int i = 0; i < FCount; ++i)
      if (FRuns[i] >= 5) penalty += FRuns[i] - 2;
    for (int i = 1; i + 4 < FCount; i += 2)
      if (IsFinderLike(i)) penalty += 40;
    return penalty;
  }

 private:
  // Returns whether the runs from index `i` look like a finder: dark 1, light 1, dark 3, light 1,
  // dark 1, with a light run of at least 4 on one side.
  bool IsFinderLike(int i) const {
    const int unit = FRuns[i];
    if (FRuns[i + 1] != unit || FRuns[i + 2] != 3 * unit || FRuns[i + 3] != unit ||
        FRuns[i + 4] != unit)
      return false;
    // The area outside the symbol is light.
    return i - 1 == 0 || FRuns[i - 1] >= 4 * unit || i + 5 >= FCount - 1 ||
           FRuns[i + 5] >= 4 * unit;
  }

  std::array<int, 4 * 40 + 17 + 1> FRuns;
  int FCount = 0;
};

int check_pattern(const ModuleGrid& modules) {
  const int side = modules.Rows();
  LineCheck line;
  int penalty = 0;
  int dark = 0;
  for (int i = 0; i < side; ++i) {
    penalty +=
        line.Penalty(&modules.At(i, 0), side, 1) + line.Penalty(&modules.At(0, i), side, side);
    for (int column = 0; column < side; ++column) dark += modules.At(i, column);
  }
  const int percentage = dark / (side * side / 100);
  return penalty + 10 * std::abs((percentage - 50) / 5);
}

}  // namespace

ModuleGrid make_pattern(const Symbol& symbol, int model, Level level, int mask) {
  ModuleGrid modules = symbol.Modules;
  add_mask(modules, model, level, mask);
  const int side = symbol.Side();
  std::array<uint8_t, 4 * 40 + 17 + kMaskPeriod> pattern;
  for (int row = 0; row < side; ++row) {
    const auto& period = kMaskPatterns[mask][row % kMaskPeriod];
    for (int column = 0; column < side; column += kMaskPeriod)
      std::copy(period.begin(), period.end(), pattern.begin() + column);
    uint8_t* line = &modules.At(row, 0);
    const uint8_t* isData = &symbol.IsData.At(row, 0);
    for (int column = 0; column < side; ++column) line[column] ^= pattern[column] & isData[column];
  }
  return modules;
}

int estimate_pattern(const Symbol& symbol, int model, Level level) {
  struct Candidate {
    int Mask = 0;
    int Score = -32768;
  };
  // The three masks with the fewest squares of one colour are candidates. The other penalties
  // choose one of them.
  std::array<Candidate, 3> best;
  for (int mask = 0; mask < kMasks; ++mask) {
    const Candidate candidate{mask,
                              20888 - 3 * check_block(make_pattern(symbol, model, level, mask))};
    const auto place = std::find_if(best.begin(), best.end(), [&](const Candidate& other) {
      return candidate.Score > other.Score;
    });
    if (place == best.end()) continue;
    std::move_backward(place, best.end() - 1, best.end());
    *place = candidate;
  }
  for (Candidate& candidate : best)
    candidate.Score -= check_pattern(make_pattern(symbol, model, level, candidate.Mask));
  return std::max_element(best.begin(), best.end(),
                          [](const Candidate& a, const Candidate& b) { return a.Score < b.Score; })
      ->Mask;
}

}  // namespace barq::qr
