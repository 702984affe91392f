// The composite components CC-A and CC-B: more data in rows of codewords above a DataBar symbol.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "barcode/databar/module_row.h"

namespace barq::databar {

struct Composite {
  std::vector<ModuleRow> Rows;
  bool IsB = false;
};

// The smallest component of 2, 3 or 4 columns that holds the text. Returns nullopt when a character
// can't be encoded or the text is too long.
std::optional<Composite> EncodeComposite(std::string_view text, int columns);

}  // namespace barq::databar
