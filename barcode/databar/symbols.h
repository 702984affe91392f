// The linear symbols of the DataBar family, as rows of modules.
#pragma once

#include <optional>
#include <string_view>

#include "barcode/databar/module_row.h"

namespace barq::databar {

// The halves of a symbol. In one row the right half follows the left one; stacked, each gets guards
// of its own.
struct OmnidirectionalHalves {
  ModuleRow Left;
  ModuleRow Right;
};

// `linkage` tells readers to look for a composite component above the symbol.
// The value is the thirteen digits of the article number before its check digit.
OmnidirectionalHalves RSS14enc(uint64_t value, bool linkage);

// The row of a Limited symbol. Nothing for a number that begins with 2 to 9.
std::optional<ModuleRow> RSS14Lenc(uint64_t value, bool linkage);

// The rows of an Expanded symbol with so many symbol characters in each, an even number. Empty when
// a character can't be encoded or the data is too long.
std::vector<ModuleRow> RSS14Eenc(std::string_view text, size_t segmentsPerRow, bool linkage);

}  // namespace barq::databar
