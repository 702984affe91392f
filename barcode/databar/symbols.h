// The linear symbols of the DataBar family, as rows of modules.
#pragma once

#include <optional>
#include <string_view>

#include "barcode/databar/module_row.h"

namespace barq::databar {

// The two halves of a symbol. In a single row, the right half follows the left one. In a stacked
// symbol, each half has its own guard bars.
struct OmnidirectionalHalves {
  ModuleRow Left;
  ModuleRow Right;
};

// Encodes an article number, given by its first thirteen digits without the check digit. `linkage`
// makes readers search for a composite component above the symbol.
OmnidirectionalHalves RSS14enc(uint64_t value, bool linkage);

// The row of a Limited symbol. Returns nullopt for a number that begins with 2 to 9.
std::optional<ModuleRow> RSS14Lenc(uint64_t value, bool linkage);

// The rows of an Expanded symbol. `segmentsPerRow` is the number of symbol characters in each row
// and must be even. Empty when a character can't be encoded or the data is too long.
std::vector<ModuleRow> RSS14Eenc(std::string_view text, size_t segmentsPerRow, bool linkage);

}  // namespace barq::databar
