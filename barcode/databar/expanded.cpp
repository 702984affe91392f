#include "barcode/databar/element_widths.h"
#include "barcode/databar/expanded_data.h"
#include "barcode/databar/symbols.h"
#include "symbology_tables.h"

namespace barq::databar {
namespace {

using Character = std::array<uint8_t, 8>;

constexpr CharacterGroup kGroups[] = {{0, 4, 12, 7, 5, 2},
                                      {348, 20, 10, 5, 7, 4},
                                      {1388, 52, 8, 4, 9, 5},
                                      {2948, 104, 6, 3, 11, 6},
                                      {3988, 204, 4, 1, 13, 8}};
constexpr CharacterTable tbl174 = {kGroups, true, true};

constexpr int kCheckValues = 211;

// All 4,192 characters are calculated once.
const Character& CharacterFor(uint64_t value) {
  constexpr int kCharacters = 4192;
  static const std::vector<Character> characters = [] {
    std::vector<Character> all;
    for (int i = 0; i < kCharacters; ++i) all.push_back(CharacterOf<8>(i, tbl174));
    return all;
  }();
  return characters[value];
}

// Returns the finder pattern of a pair of characters: 1 to 12 in the published order. Even numbers
// stand for mirrored patterns.
int FinderOf(size_t pair, size_t pairs) {
  return kDatabarExpandedFinderSequences[pairs - 2][pair];
}

// The check character comes first, followed by the data characters.
std::vector<Character> SymbolCharacters(const BitString& data) {
  const size_t count = data.Size() / kBitsPerCharacter;
  const size_t pairs = (count + 2) / 2;
  std::vector<Character> characters(1 + count);
  int check = 0;
  for (size_t i = 1; i <= count; ++i) {
    const auto value = data.Value((i - 1) * kBitsPerCharacter, kBitsPerCharacter);
    characters[i] = CharacterFor(value);
    const size_t weights = 2 * (FinderOf(i / 2, pairs) - 1) + i % 2 - 1;
    for (size_t element = 0; element < 8; ++element)
      check += characters[i][element] * kDatabarExpandedWeights[weights][element];
  }
  const int lengthAndCheck = kCheckValues * (static_cast<int>(count) - 3) + check % kCheckValues;
  characters[0] = CharacterFor(lengthAndCheck);
  return characters;
}

}  // namespace

std::vector<ModuleRow> RSS14Eenc(std::string_view text, size_t segmentsPerRow, bool linkage) {
  const std::optional<BitString> data = PackExpanded(text, segmentsPerRow, linkage);
  if (!data) return {};
  const std::vector<Character> characters = SymbolCharacters(*data);
  const size_t pairs = (characters.size() + 1) / 2;
  std::vector<ModuleRow> rows;
  rows.reserve((characters.size() + segmentsPerRow - 1) / segmentsPerRow);
  for (size_t first = 0; first < characters.size(); first += segmentsPerRow) {
    // The first element of a row is dark and light in turn.
    ModuleRow& row = rows.emplace_back(first / 2 % 2 == 1);
    row.Add(1);
    row.Add(1);
    for (size_t i = first; i < std::min(first + segmentsPerRow, characters.size()); ++i) {
      if (i % 2 == 1) {
        row.AddReversed(characters[i]);
        continue;
      }
      const int finder = FinderOf(i / 2, pairs);
      row.Add(characters[i]);
      row.AddFinder(kDatabarExpandedFinders[finder - 1], finder % 2 == 0);
    }
    row.Add(1);
    row.Add(1);
  }
  return rows;
}

}  // namespace barq::databar
