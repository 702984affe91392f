#include <cmath>
#include <string>

#include "barcode/barq2d.h"
#include "barcode/frame/data_text.h"
#include "barcode/frame/encode_error.h"
#include "barcode/frame/word_writer.h"
#include "barcode/linear/code128_patterns.h"
#include "barcode/stacked/codablock/rows.h"

namespace barq {
namespace {

constexpr size_t kMaxCharacters = 1024;
constexpr int32_t kNoData = -1;
constexpr int32_t kTooMuchData = -2;
constexpr int32_t kInvalidCharacter = -5;

constexpr int kMinColumns = 4;
constexpr int kMaxColumns = 62;

// Marks beside the data of each row.
constexpr uint16_t kDataStart = 996;
constexpr uint16_t kDataEnd = 999;

// Returns the number of columns that gives the symbol nearly this ratio of width to height, in
// percent.
int WantedColumns(size_t length, int32_t module, int32_t rowHeight, int32_t aspect) {
  const double area = static_cast<double>(length) * rowHeight * aspect / 1100 / module - 2.59;
  const double columns = area > 0 ? std::sqrt(area) - 2.59 : 0;
  return static_cast<int>(std::clamp<double>(columns, kMinColumns, kMaxColumns));
}

class SymbolWriter {
 public:
  SymbolWriter(uint16_t* words, int32_t module) : FWriter(words), FModule(module) {}

  void PutRow(const std::vector<uint8_t>& values) {
    PutCharacter(code128::kStartA);
    FWriter.Put(kDataStart);
    for (const uint8_t value : values) PutCharacter(value);
    FWriter.Put(kDataEnd);
    PutCharacter(code128::kStop);
    FWriter.Put(kEndOfRow);
  }
  void Finish() { FWriter.Put(kEndOfSymbol); }

 private:
  void PutCharacter(uint8_t value) {
    for (const char width : std::to_string(code128::kPatterns[value]))
      FWriter.Put(static_cast<uint16_t>((width - '0') * FModule));
  }

  WordWriter FWriter;
  const int32_t FModule;
};

int32_t createCodaBlockF(std::u16string_view text, uint16_t* words, int32_t module,
                         int32_t rowHeight, int32_t aspect) {
  constexpr int kWidestElement = 4;
  if (text.empty()) return kNoData;
  if (text.size() > kMaxCharacters) return kTooMuchData;
  // With a larger module, an element's width could equal an end mark.
  if (module < 1 || module > kEndOfRow / kWidestElement) return 1;

  int32_t result = 0;
  std::u16string data(text);
  for (char16_t& unit : data) {
    if (unit == kNul) unit = 0;
    if (unit <= 0xFF) continue;
    unit = u'?';
    result = kInvalidCharacter;
  }

  int columns = WantedColumns(data.size(), module, rowHeight, aspect);
  auto rows = codablock::FillRows(data, columns);
  while (rows.size() > codablock::kMaxRows && columns < kMaxColumns)
    rows = codablock::FillRows(data, ++columns);
  if (rows.size() > codablock::kMaxRows) return 1;

  SymbolWriter writer(words, module);
  for (const std::vector<uint8_t>& row : rows) writer.PutRow(row);
  writer.Finish();
  return result;
}

}  // namespace
}  // namespace barq

int32_t codaBlockF_Barcode(const char16_t* data, uint16_t* words, int32_t module, int32_t rowHeight,
                           int32_t aspect) {
  return barq::ResultOf(
      [&] { return barq::createCodaBlockF(barq::DataOf(data), words, module, rowHeight, aspect); });
}
