// Reads symbols back with independent libraries.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "barcode/testing/symbol_image.h"

namespace barq::testing {

struct ReadSymbol {
  std::string Format;  // the reader's name for the symbology
  std::string Text;    // UTF-8
  std::string Bytes;   // the raw data, if the reader provides it
  std::string EcLevel;
  std::string Identifier;  // the symbology identifier, "]C1" for GS1-128
};

// Reads one symbol. `format` is ZXing's name: "Code128", "DataMatrix", "DataBarExpanded", "QRCode"
// ...
std::optional<ReadSymbol> ReadWithZXing(const SymbolImage& image, const std::string& format);

// Reads linear symbologies, QR Code and DataBar, whichever the image shows.
std::optional<ReadSymbol> ReadWithZBar(const SymbolImage& image);

struct ReadDataMatrix {
  std::string Text;
  std::vector<uint8_t> Codewords;  // as drawn: data, padding, check codewords
};

// Reads a Data Matrix symbol. With `corrections` 0, a single wrong codeword makes it fail.
std::optional<ReadDataMatrix> ReadWithDmtx(const SymbolImage& image, int corrections = 0);

}  // namespace barq::testing
