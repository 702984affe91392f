#include "barcode/databar/element_widths.h"
#include "barcode/databar/symbols.h"
#include "symbology_tables.h"

namespace barq::databar {
namespace {

constexpr int kCharacterValues = 2'013'571;
constexpr uint64_t kValues = 2'000'000'000'000;
constexpr uint64_t kLinkage = 2'015'133'531'096;

constexpr CharacterGroup kGroups[] = {
    {0, 28, 17, 6, 9, 3},           {183'064, 728, 13, 5, 13, 4},    {820'064, 6454, 9, 3, 17, 6},
    {1'000'776, 203, 15, 5, 11, 4}, {1'491'021, 2408, 11, 4, 15, 5}, {1'979'845, 1, 19, 8, 7, 1},
    {1'996'939, 16632, 7, 1, 19, 8}};
constexpr CharacterTable oddEvenTbl = {kGroups, true, false};

}  // namespace

std::optional<ModuleRow> RSS14Lenc(uint64_t value, bool linkage) {
  if (value >= kValues) return std::nullopt;
  if (linkage) value += kLinkage;
  const auto left = CharacterOf<14>(static_cast<int>(value / kCharacterValues), oddEvenTbl);
  const auto right = CharacterOf<14>(static_cast<int>(value % kCharacterValues), oddEvenTbl);
  int check = 0;
  for (size_t i = 0; i < left.size(); ++i)
    check += left[i] * kDatabarLimitedWeights[0][i] + right[i] * kDatabarLimitedWeights[1][i];

  ModuleRow row;
  row.Add(1);
  row.Add(1);
  row.Add(left);
  row.Add(kDatabarLimitedChecks[check % 89]);
  row.Add(right);
  row.Add(1);
  row.Add(1);
  return row;
}

}  // namespace barq::databar
