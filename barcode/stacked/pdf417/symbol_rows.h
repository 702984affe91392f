// Writes the rows of PDF417 and MicroPDF417 symbols as element widths.
#pragma once

#include <cstdint>
#include <span>

#include "barcode/frame/word_writer.h"

namespace barq::pdf417 {

class RowWriter {
 public:
  // Throws EncodeError for a module so wide that element widths would pass for end marks.
  RowWriter(uint16_t* words, int32_t module);

  void PutElements(std::span<const uint8_t> modules);
  // Writes a codeword with the patterns of cluster 0, 1 or 2.
  void PutCodeword(int cluster, uint16_t codeword);
  void EndRow() { FWriter.Put(kEndOfRow); }
  void EndSymbol() { FWriter.Put(kEndOfSymbol); }

 private:
  WordWriter FWriter;
  const int32_t FModule;
};

}  // namespace barq::pdf417
