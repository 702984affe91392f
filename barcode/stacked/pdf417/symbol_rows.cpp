#include "barcode/stacked/pdf417/symbol_rows.h"

#include "barcode/frame/encode_error.h"
#include "symbology_tables.h"

namespace barq::pdf417 {

RowWriter::RowWriter(uint16_t* words, int32_t module) : FWriter(words), FModule(module) {
  constexpr int kWidestElement = 8;
  if (module < 1 || module > kEndOfRow / kWidestElement) throw EncodeError{};
}

void RowWriter::PutElements(std::span<const uint8_t> modules) {
  for (const uint8_t width : modules) FWriter.Put(static_cast<uint16_t>(width * FModule));
}

void RowWriter::PutCodeword(int cluster, uint16_t codeword) {
  PutElements(kPdf417Codewords[cluster][codeword]);
}

}  // namespace barq::pdf417
