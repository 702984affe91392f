#include <algorithm>

#include "barcode/databar/element_widths.h"
#include "barcode/databar/symbols.h"
#include "symbology_tables.h"

namespace barq::databar {
namespace {

constexpr int kInsideValues = 1597;
constexpr int kHalfValues = 2841 * kInsideValues;
constexpr uint64_t kLinkage = 10'000'000'000'000;

constexpr CharacterGroup kOutsideGroups[] = {{0, 1, 12, 8, 4, 1},
                                             {161, 10, 10, 6, 6, 3},
                                             {961, 34, 8, 4, 8, 5},
                                             {2015, 70, 6, 3, 10, 6},
                                             {2715, 126, 4, 1, 12, 8}};
constexpr CharacterGroup kInsideGroups[] = {
    {0, 4, 5, 2, 10, 7}, {336, 20, 7, 4, 8, 5}, {1036, 48, 9, 6, 6, 3}, {1516, 81, 11, 8, 4, 1}};
constexpr CharacterTable tbl164 = {kOutsideGroups, true, false};
constexpr CharacterTable tbl154 = {kInsideGroups, false, true};

}  // namespace

OmnidirectionalHalves RSS14enc(uint64_t value, bool linkage) {
  if (linkage) value += kLinkage;
  const auto left = static_cast<int>(value / kHalfValues);
  const auto right = static_cast<int>(value % kHalfValues);
  const std::array characters = {
      CharacterOf<8>(left / kInsideValues, tbl164), CharacterOf<8>(left % kInsideValues, tbl154),
      CharacterOf<8>(right / kInsideValues, tbl164), CharacterOf<8>(right % kInsideValues, tbl154)};
  int check = 0;
  for (size_t i = 0; i < characters.size(); ++i)
    for (size_t element = 0; element < 8; ++element)
      check += characters[i][element] * kDatabarOmnidirectionalWeights[i][element];
  check %= 79;
  // Two pairs of finders are never used.
  if (check >= 8) ++check;
  if (check >= 72) ++check;

  OmnidirectionalHalves halves = {ModuleRow(false), ModuleRow(true)};
  halves.Left.Add(1);
  halves.Left.Add(1);
  halves.Left.Add(characters[0]);
  halves.Left.AddFinder(kDatabarOmnidirectionalFinders[check / 9], false);
  halves.Left.AddReversed(characters[1]);

  std::array<uint8_t, 5> finder;
  std::reverse_copy(std::begin(kDatabarOmnidirectionalFinders[check % 9]),
                    std::end(kDatabarOmnidirectionalFinders[check % 9]), finder.begin());
  halves.Right.Add(characters[3]);
  halves.Right.AddFinder(finder, true);
  halves.Right.AddReversed(characters[2]);
  halves.Right.Add(1);
  halves.Right.Add(1);
  return halves;
}

}  // namespace barq::databar
