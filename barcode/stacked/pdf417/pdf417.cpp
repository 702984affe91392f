#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/frame/pdf417_code.h"
#include "barcode/stacked/pdf417/compaction.h"
#include "barcode/stacked/pdf417/dimensions.h"
#include "barcode/stacked/pdf417/symbol_rows.h"
#include "symbology_tables.h"

namespace barq {
namespace {

using namespace pdf417;

constexpr uint16_t kFiller = 900;
constexpr int kMicroPdf417 = 25;

void AppendCheckWords(std::vector<uint16_t>& codewords, size_t count) {
  const std::vector<uint16_t> check = Pdf417CheckWords(codewords, count);
  codewords.insert(codewords.end(), check.begin(), check.end());
}

struct Request {
  int32_t Module;
  int32_t RowHeight;
  int32_t Shape;
  int32_t LevelOrColumns;
};

void DrawPdf417(std::u16string_view data, uint16_t* words, const Request& request) {
  constexpr uint8_t kStart[] = {8, 1, 1, 1, 1, 1, 1, 3};
  constexpr uint8_t kStop[] = {7, 1, 1, 3, 1, 1, 1, 2, 1};
  const int level = request.LevelOrColumns;
  if (level < 0 || level > 8) throw EncodeError{};
  RowWriter writer(words, request.Module);

  std::vector<uint16_t> codewords = kodiere(data, true);
  codewords.insert(codewords.begin(), 0);  // a place for the length
  const size_t checkWords = size_t{2} << level;
  const auto [rows, columns] = ChooseDimensions(codewords.size() + checkWords, request.Module,
                                                request.RowHeight, request.Shape);
  codewords.resize(rows * columns - checkWords, kFiller);
  codewords[0] = static_cast<uint16_t>(codewords.size());
  AppendCheckWords(codewords, checkWords);

  // The indicators beside a row contain one of these three values, in turn.
  const int facts[] = {(rows - 1) / 3, 3 * level + (rows - 1) % 3, columns - 1};
  for (int row = 0; row < rows; ++row) {
    const int cluster = row % 3;
    const auto indicator = [&](int fact) {
      return static_cast<uint16_t>(row / 3 * 30 + facts[fact]);
    };
    writer.PutElements(kStart);
    writer.PutCodeword(cluster, indicator(cluster));
    for (int column = 0; column < columns; ++column)
      writer.PutCodeword(cluster, codewords[row * columns + column]);
    writer.PutCodeword(cluster, indicator((cluster + 2) % 3));
    writer.PutElements(kStop);
    writer.EndRow();
  }
  writer.EndSymbol();
}

int Capacity(const StackedSize& size) {
  return size.Columns * size.Rows - size.Ecc;
}

const StackedSize& ChooseMicroSize(size_t codewords, int columns) {
  for (const StackedSize& size : kMicropdf417Sizes)
    if ((columns == 0 || size.Columns == columns) && Capacity(size) >= static_cast<int>(codewords))
      return size;
  throw EncodeError{};
}

void DrawMicroPdf417(std::u16string_view data, uint16_t* words, const Request& request) {
  constexpr uint8_t kClosingBar[] = {1};
  RowWriter writer(words, request.Module);
  std::vector<uint16_t> codewords = kodiere(data, false);
  const StackedSize& size = ChooseMicroSize(codewords.size(), request.LevelOrColumns);
  codewords.resize(Capacity(size), kFiller);
  AppendCheckWords(codewords, size.Ecc);

  // Row addresses count from 1 to 52 and then start again.
  const auto address = [](int first, int row) { return (first - 1 + row) % 52; };
  const int columnsBeforeCentre = size.Columns - 2;
  for (int row = 0; row < size.Rows; ++row) {
    writer.PutElements(kMicropdf417Side[address(size.Left, row)]);
    for (int column = 0; column < size.Columns; ++column) {
      if (size.Centre && column == columnsBeforeCentre)
        writer.PutElements(kMicropdf417Centre[address(size.Centre, row)]);
      writer.PutCodeword((size.Cluster / 3 + row) % 3, codewords[row * size.Columns + column]);
    }
    writer.PutElements(kMicropdf417Side[address(size.Right, row)]);
    writer.PutElements(kClosingBar);
    writer.EndRow();
  }
  writer.EndSymbol();
}

int32_t create_pdf(std::u16string_view data, uint16_t* words, int32_t variant,
                   const Request& request) {
  if (variant == kMicroPdf417)
    DrawMicroPdf417(data, words, request);
  else
    DrawPdf417(data, words, request);
  return 0;
}

}  // namespace
}  // namespace barq

int32_t microPDF_Barcode(const char16_t* data, uint16_t* words, int32_t moduleWidth,
                         int32_t moduleHeight, int32_t shape, int32_t variant,
                         int32_t levelOrColumns) {
  return barq::ResultOf([&] {
    return barq::create_pdf(barq::DataOf(data), words, variant,
                            {moduleWidth, moduleHeight, shape, levelOrColumns});
  });
}
