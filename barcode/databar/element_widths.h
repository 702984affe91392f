// Converts a number to the element widths of a DataBar symbol character.
#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace barq::databar {

// Writes the element widths of combination number `value`. The combinations are those in which
// elements of 1 to `widest` modules have `modules` modules in total. With `narrow`, at least one
// element has one module.
void getRSSwidths(int value, int modules, int widest, bool narrow, std::span<uint8_t> widths);

// Describes a group of values. Each group divides the modules of a symbol character in its own
// ratio between the odd and the even elements. The elements whose widths change with each further
// value are called minor.
struct CharacterGroup {
  int First;  // the smallest value
  int Minor;  // how many combinations of widths the minor elements have
  uint8_t OddModules;
  uint8_t WidestOdd;
  uint8_t EvenModules;
  uint8_t WidestEven;
};

struct CharacterTable {
  std::span<const CharacterGroup> Groups;
  bool EvenAreMinor;
  bool OddHaveNarrow;  // an odd element always has one module; otherwise an even one
};

template <size_t Elements>
std::array<uint8_t, Elements> CharacterOf(int value, const CharacterTable& table) {
  size_t group = table.Groups.size() - 1;
  while (table.Groups[group].First > value) --group;
  const CharacterGroup& g = table.Groups[group];
  const int major = (value - g.First) / g.Minor;
  const int minor = (value - g.First) % g.Minor;
  std::array<uint8_t, Elements / 2> odd;
  std::array<uint8_t, Elements / 2> even;
  getRSSwidths(table.EvenAreMinor ? major : minor, g.OddModules, g.WidestOdd, table.OddHaveNarrow,
               odd);
  getRSSwidths(table.EvenAreMinor ? minor : major, g.EvenModules, g.WidestEven,
               !table.OddHaveNarrow, even);
  std::array<uint8_t, Elements> widths;
  for (size_t i = 0; i < Elements; ++i) widths[i] = i % 2 == 0 ? odd[i / 2] : even[i / 2];
  return widths;
}

}  // namespace barq::databar
