// Reads symbols back with readers that are not ours.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "barcode/testing/symbol_image.h"

namespace barq::testing {

struct ReadSymbol {
  std::string Format;  // as the reader names it
  std::string Text;    // UTF-8
  std::string Bytes;   // the data as it was stored, where the reader tells
  std::string EcLevel;
  std::string Identifier;  // the symbology identifier, "]C1" for GS1-128
};

// `format` is a name of ZXing's: "Code128", "DataMatrix", "DataBarExpanded", "QRCode" ...
std::optional<ReadSymbol> ReadWithZXing(const SymbolImage& image, const std::string& format);

// Reads linear symbologies, QR Code and DataBar, whichever the image shows.
std::optional<ReadSymbol> ReadWithZBar(const SymbolImage& image);

struct ReadDataMatrix {
  std::string Text;
  std::vector<uint8_t> Codewords;  // as drawn: data, padding, check codewords
};

// With `corrections` 0 a single wrong codeword fails the reading.
std::optional<ReadDataMatrix> ReadWithDmtx(const SymbolImage& image, int corrections = 0);

}  // namespace barq::testing
