#include "barcode/matrix/datamatrix/datamatrix.h"

#include <map>

#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/matrix/datamatrix/encodation.h"
#include "barcode/matrix/datamatrix/placement.h"
#include "barcode/matrix/reed_solomon.h"

namespace barq {
namespace {

using namespace datamatrix;

// Appends the check codewords. Data codewords are distributed to the blocks in turn, and so are the
// check codewords. In the size 144 x 144 the last round of data is short. Some readers expect the
// check codewords to continue there, but the standard starts again with the first block.
void AppendCheckWords(std::vector<uint16_t>& codewords, const SymbolSize& size) {
  static const GaloisField kField(256, 0x12D);
  thread_local std::map<size_t, ReedSolomon> codes;
  const size_t count = size.CheckWords / size.Blocks;
  const ReedSolomon& code = codes.try_emplace(count, kField, count, 1).first->second;
  codewords.resize(size.DataWords + size.CheckWords);
  std::vector<uint16_t> block;
  block.reserve(size.DataWords);
  for (size_t first = 0; first < size.Blocks; ++first) {
    block.clear();
    for (size_t i = first; i < size.DataWords; i += size.Blocks) block.push_back(codewords[i]);
    size_t position = size.DataWords + first;
    for (const uint16_t word : code.CheckWords(block)) {
      codewords[position] = word;
      position += size.Blocks;
    }
  }
}

ModuleGrid Placeholder() {
  ModuleGrid symbol(8, 8);
  for (int i = 0; i < 8; ++i) {
    symbol.At(0, i) = i % 2 == 0;
    symbol.At(i, 7) = i % 2 == 1;
    symbol.At(i, 0) = symbol.At(7, i) = 1;
  }
  return symbol;
}

}  // namespace

int32_t Male_datamatrix(std::u16string_view data, uint16_t* words, int32_t shape, int32_t rows,
                        int32_t columns) {
  return ResultOf([&] {
    try {
      const SizeChoice sizes(shape == 1, static_cast<int16_t>(rows), static_cast<int16_t>(columns));
      EncodedData encoded = rsenc_encode(data, sizes);
      AppendCheckWords(encoded.Codewords, encoded.Size);
      WriteModules(rsgrdenc_place_symbols_in_matrix(encoded.Size, encoded.Codewords), words);
      return 0;
    } catch (const EncodeError&) {
      WriteModules(Placeholder(), words);
      throw;
    }
  });
}

}  // namespace barq

int32_t datamatx_Barcode(const char16_t* data, uint16_t* words, int32_t shape, int32_t rows,
                         int32_t columns) {
  return barq::Male_datamatrix(barq::DataOf(data), words, shape, rows, columns);
}
