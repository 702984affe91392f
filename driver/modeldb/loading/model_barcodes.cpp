#include "driver/modeldb/loading/model_barcodes.h"

#include <algorithm>

#include "base/fixed_text.h"
#include "driver/modeldb/database/model_section.h"
#include "driver/modeldb/model/printer_model.h"
#include "driver/modeldb/text/fields.h"
#include "driver/modeldb/text/numbers.h"

namespace thermdrv {
namespace {

int32_t KindOfType(int type) {
  switch (type) {
    case 22:
    case 48:
      return 1;  // PDF417, MicroPDF417
    case 25:
      return 2;  // MaxiCode
    case 24:
    case 72:
      return 3;  // DataMatrix
    case 28:
    case 56:
      return 4;  // QR
    case 49:
      return 5;  // RSS
    case 27:
      return 6;  // Aztec
    default:
      return 0;
  }
}

// The value "Barcode" + index of the section, all zeros when there is none.
ModelBarcode LoadModelBarcode(int index, const std::string& section, const ModelSource& source) {
  constexpr size_t kLongestValue = 499;
  const std::vector<std::string> fields = SplitQuotedFields(
      ModelSection(source, section).Text(AppendNumber("Barcode", index), kLongestValue));
  size_t next = 0;
  const auto text = [&] { return next < fields.size() ? fields[next++] : std::string(); };
  const auto number = [&] { return ParseDecimal(text()); };

  ModelBarcode barcode;
  barcode.Type = static_cast<int16_t>(number());
  barcode.SecondCode = static_cast<int16_t>(number());
  base::SetText(barcode.Name, text());
  barcode.Kind = KindOfType(barcode.Type);
  barcode.Bound1 = number();
  if (barcode.Kind == 0 || barcode.Kind == 4 || barcode.Kind == 5) {
    barcode.Bound1 &= 0xFFFF;
    barcode.Bound3 = number();
    barcode.Bound2 = number();
    barcode.Bound4 = number();
    barcode.Bound5 = number();
    const uint32_t narrowest = static_cast<uint16_t>(number());
    const uint32_t widest = static_cast<uint16_t>(number());
    barcode.Bound6 = static_cast<int32_t>(widest << 16 | narrowest);
  } else {
    for (int32_t* bound :
         {&barcode.Bound2, &barcode.Bound3, &barcode.Bound4, &barcode.Bound5, &barcode.Bound6})
      *bound = number();
  }
  barcode.Flags = ParseBinaryDigits(text());
  return barcode;
}

}  // namespace

std::vector<ModelBarcode> LoadModelBarcodes(const std::string& section, const ModelSource& source) {
  constexpr int32_t kMostBarcodes = 1000;
  std::vector<ModelBarcode> barcodes;
  const int32_t count = ModelSection(source, section).Number("BarcodeNum");
  for (int i = 0; i < std::min(count, kMostBarcodes); ++i)
    barcodes.push_back(LoadModelBarcode(i, section, source));
  return barcodes;
}

const ModelBarcode* FindModelBarcode(const PrinterModel* model, int type) {
  if (!model) return nullptr;
  const auto found = std::ranges::find(model->Barcodes, type, &ModelBarcode::Type);
  return found == model->Barcodes.end() ? nullptr : &*found;
}

}  // namespace thermdrv
