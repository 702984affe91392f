// Draws PDF417, MicroPDF417 and RSS symbols.
#include <algorithm>

#include "base/ascii.h"
#include "driver/render/barcodes/generator.h"
#include "driver/render/escaping/byte_text.h"
#include "driver/render/escaping/escape_rules.h"
#include "driver/render/symbologies/check_digits.h"
#include "driver/render/symbologies/symbol_sizes.h"
#include "driver/render/symbologies/type_groups.h"

namespace thermdrv {
namespace {

struct Pdf417Symbol {
  Pdf417Shape Shape;
  int32_t Truncated = 0;
  std::string_view Data;
};

std::optional<Pdf417Symbol> ReadPdf417(const BarcodeElement& element) {
  if (element.HasForm<ShortPdf417Record>()) {
    const auto record = element.Record.Get<ShortPdf417Record>(0);
    return Pdf417Symbol{record.Shape, 0, element.DataOf(record)};
  }
  if (!element.HasForm<Pdf417Record>() || element.Type != "PDF417"_barcode) return std::nullopt;
  const auto record = element.Record.Get<Pdf417Record>(0);
  return Pdf417Symbol{record.Shape, record.Truncated, element.DataOf(record)};
}

// Limits the symbol's rows and columns. A size of 0 lets the printer choose.
void LimitPdf417(Pdf417Shape& shape) {
  constexpr uint16_t kHighestSecurity = 8, kUsualSecurity = 4, kMostColumns = 31, kMostRows = 90;
  if (shape.Security > kHighestSecurity) shape.Security = kUsualSecurity;
  if (shape.Columns > kMostColumns) shape.Columns = 0;
  if (shape.Rows > kMostRows) shape.Rows = 0;
}

// Sets the rows and columns of a MicroPDF417 symbol. It cannot be rotated except with the page.
void ResolveMicroPdf417(Pdf417Shape& shape) {
  const size_t index = shape.Security > UINT8_MAX ? shape.Security >> 8 : shape.Security;
  const SymbolSize size =
      index < std::size(kMicroPdf417Sizes) ? kMicroPdf417Sizes[index] : SymbolSize{};
  shape = {.ModuleWidth = shape.ModuleWidth,
           .RowHeight = shape.RowHeight,
           .Columns = static_cast<uint16_t>(size.Columns),
           .Rows = static_cast<uint16_t>(size.Rows)};
}

constexpr int32_t kExpandedRss = 6;
constexpr int32_t kCompositeUpcE = 8;

struct RssSymbol {
  RssBars Bars;
  int32_t Subtype;
  int32_t Segments;
  int32_t TextLine;
  std::string Data;
};

RssSymbol ReadRss(const BarcodeElement& element) {
  if (element.Type == "RSS"_barcode) {
    const auto record = element.Record.Get<RssRecord>(0);
    return {record.Bars, record.Subtype, 0, record.TextLine, std::string(element.DataOf(record))};
  }
  const auto record = element.Record.Get<StackedRssRecord>(0);
  return {record.Bars, kExpandedRss, record.Segments, record.TextLine,
          std::string(element.DataOf(record))};
}

void FrameRssData(int type, RssSymbol& symbol) {
  constexpr size_t kUpcEDigits = 6;
  std::string& data = symbol.Data;
  if (symbol.Subtype == kExpandedRss)
    std::erase(data, type == "RSS"_barcode ? static_cast<char>(kFnc1Marker) : '#');
  if (symbol.Subtype == kCompositeUpcE && data.size() >= kUpcEDigits &&
      base::IsDigit(data[kUpcEDigits - 1]))
    data.replace(0, kUpcEDigits, ExpandUpcE(data));
}

bool CouldEndCommand(uint8_t byte) {
  constexpr uint8_t kGroupSeparator = 0x1D;
  return byte < ' ' && byte != kGroupSeparator;
}

}  // namespace

bool EmitPdf417Barcode(const BarcodeElement& element, const ModelBarcode& definition) {
  std::optional<Pdf417Symbol> symbol = ReadPdf417(element);
  if (!symbol) return false;
  Pdf417Shape& shape = symbol->Shape;
  if (element.Type == "PDF417"_barcode) {
    const auto length = std::ssize(symbol->Data);
    if (length < definition.Bound5 || length > definition.Bound6) return false;
    LimitPdf417(shape);
  } else {
    ResolveMicroPdf417(shape);
  }

  DriverPdev& pdev = element.Pdev;
  const int32_t rotation = element.RotationOnPrinter(shape.Rotation);
  const int32_t down = pdev.Param("BarTopPos"_param) == 1 ? element.Depth(rotation) : 0;
  if (!element.Begin(rotation, element.Anchor(rotation, {0, down}))) return true;
  element.SetSize("width"_param, "height"_param);
  pdev.SetParams({{"xExp"_param, OrLowest(shape.ModuleWidth, definition.Bound1, definition.Bound2)},
                  {"yExp"_param, OrLowest(shape.RowHeight, definition.Bound3, definition.Bound4)},
                  {"PDFsecurity"_param, shape.Security},
                  {"PDFcolumns"_param, shape.Columns},
                  {"PDFrows"_param, shape.Rows},
                  {"PDFtruncated"_param, symbol->Truncated},
                  {"Flag"_param, 0}});
  return element.Emit(BarcodeSlots::Stacked, element.Escaped(symbol->Data, "PDF417"_barcode));
}

bool EmitRssBarcode(const BarcodeElement& element) {
  if (!element.HasForm<RssRecord>() && !element.HasForm<StackedRssRecord>()) return false;
  DriverPdev& pdev = element.Pdev;
  RssSymbol symbol = ReadRss(element);
  // Data of this type is sent without escaping.
  if (!element.IsReference(symbol.Data)) {
    if (std::ranges::any_of(symbol.Data, CouldEndCommand)) return false;
    if (TakesFramedData(pdev)) FrameRssData(element.Type, symbol);
  }

  const int32_t rotation = element.RotationOnPrinter(symbol.Bars.Rotation);
  if (!element.Begin(rotation, element.Anchor(rotation))) return true;
  element.SetSize("xThick"_param, "yThick"_param);
  pdev.SetParams({{"xExp"_param, symbol.Bars.Module},
                  {"width"_param, 0},
                  {"height"_param, symbol.Bars.Height},
                  {"Flag"_param, symbol.TextLine},
                  {"QRModel"_param, symbol.Subtype},
                  {"QRCorrection"_param, symbol.Segments}});
  return element.Emit(BarcodeSlots::Linear, symbol.Data);
}

}  // namespace thermdrv
