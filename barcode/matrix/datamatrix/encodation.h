// Turns a text into the data codewords of a Data Matrix symbol.
#pragma once

#include <cstdint>
#include <string_view>
#include <vector>

#include "barcode/matrix/datamatrix/symbol_sizes.h"

namespace barq::datamatrix {

struct EncodedData {
  SymbolSize Size;
  std::vector<uint16_t> Codewords;  // padded: as many as the size holds
};

// Throws EncodeError when the text has no form in Data Matrix or no size of the choice holds it.
EncodedData rsenc_encode(std::u16string_view data, const SizeChoice& sizes);

}  // namespace barq::datamatrix
