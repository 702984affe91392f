#include <algorithm>

#include "driver/modeldb/parameters/families.h"
#include "driver/modeldb/text/command_edit.h"
#include "driver/render/barcodes/linear_symbol.h"
#include "driver/render/context/job_kinds.h"
#include "driver/render/elements/element_params.h"
#include "driver/render/elements/placement.h"
#include "driver/render/escaping/pictures.h"
#include "driver/render/symbologies/code128.h"
#include "driver/render/symbologies/densities.h"
#include "driver/render/symbologies/type_groups.h"

namespace thermdrv {
namespace {

using base::IsOneOf;

std::optional<LinearSymbol> ReadLinear(const BarcodeElement& element,
                                       const ModelBarcode& definition) {
  if (element.HasForm<LinearRecord>()) {
    const auto record = element.Record.Get<LinearRecord>(0);
    return LinearSymbol{element, definition, record, std::string(element.DataOf(record))};
  }
  if (!element.HasForm<ShortLinearRecord>()) return std::nullopt;
  const auto record = element.Record.Get<ShortLinearRecord>(0);
  const LinearRecord settings{record.Head, record.Bars, record.Bars.Narrow, record.Bars.Wide,
                              record.Look};
  return LinearSymbol{element, definition, settings, std::string(element.DataOf(record))};
}

// Removes the FNC1 behind the start symbol for types to which the printer itself adds it.
void DropGs1Marker(LinearSymbol& symbol) {
  std::string& data = symbol.Data;
  if (IsOneOf(symbol.Type, "EAN128"_barcode, "SSCC"_barcode) && data.size() > 1 &&
      data[1] == kFnc1Symbol)
    data.erase(1, 1);
}

// The bar height for the printer's command: some printers include the human-readable line in it,
// others do not.
int32_t BarHeight(const LinearSymbol& symbol) {
  constexpr int32_t kTextGrowsWithModule = 510;
  DriverPdev& pdev = symbol.Pdev;
  const int32_t height = symbol.Settings.Bars.Height;
  int32_t text = symbol.Definition.Bound5;
  if (pdev.PrinterType() == kTextGrowsWithModule && IsEanOrUpc(symbol.Type))
    text = static_cast<int32_t>(pdev.Param("VDPI"_param) * (symbol.Module() / 2 + 1) / 25.4);
  if (!symbol.HasTextLine()) return height + std::min(text, 0);
  return height + std::max(text, 0) * (pdev.Param("TopDown"_param) ? -1 : 1);
}

// Returns the space for a digit to the left of the bars.
int32_t OffsetAlong(const LinearSymbol& symbol) {
  DriverPdev& pdev = symbol.Pdev;
  if (TakesFramedData(pdev) &&
      (IsEan13(symbol.Type) || IsOneOf(symbol.Type, "UPC_A"_barcode, "UPC_E"_barcode)))
    return 6 * symbol.Module();
  const int32_t offset = symbol.Module() * symbol.Definition.Bound4;
  if (pdev.Param("BarTopPos"_param) == 2) return offset;
  if (pdev.PrinterType() == 990) return 0;
  if (symbol.HasTextLine()) return std::max(offset, 0);
  return pdev.PrinterType() == 1170 ? 0 : std::min(offset, 0);
}

int32_t OffsetDown(const LinearSymbol& symbol, int32_t barHeight) {
  DriverPdev& pdev = symbol.Pdev;
  const int32_t toAnchor = pdev.Param("BarTopPos"_param) == 1 ? barHeight : 0;
  if (!symbol.HasTextLine()) return toAnchor;
  if (TakesFramedData(pdev) && pdev.PrinterType() < 800 && HasTextAbove(symbol.Type))
    return 7 * symbol.Module();
  return toAnchor + (HasFixedTextLine(pdev) && IsPrivateMode(pdev) ? 10 * symbol.Module() : 0);
}

Point PlaceBars(const LinearSymbol& symbol, int32_t barHeight) {
  constexpr int32_t kPlacesByCorner = 960;
  DriverPdev& pdev = symbol.Pdev;
  Point anchor =
      pdev.PrinterType() == kPlacesByCorner
          ? symbol.Area.TopLeft()
          : symbol.Anchor(symbol.Rotation, {OffsetAlong(symbol), OffsetDown(symbol, barHeight)});
  if (symbol.HasTextLine() || !pdev.Param("TopDown"_param)) return anchor;
  // Bars that do not fill the rectangle are aligned to its top.
  const int32_t spare = std::max(symbol.Depth(symbol.Rotation) - barHeight, 0);
  (symbol.Rotation % 2 == 0 ? anchor.Y : anchor.X) +=
      IsOneOf(symbol.Rotation, 0, 3) ? spare : -spare;
  return anchor;
}

// Sets the widths of narrow and wide elements. If spaces have other widths than bars, these are in
// the second byte.
void SetRatioParams(const LinearSymbol& symbol) {
  const LinearRecord& settings = symbol.Settings;
  const auto packed = [](int32_t bar, int32_t space) {
    return bar + (space != bar ? 256 * space : 0);
  };
  const BarRatio own{settings.Bars.Narrow, settings.Bars.Wide};
  const BarRatio used = FixedRatio(symbol.Definition.Bound1).value_or(own);
  symbol.Pdev.SetParams(
      {{"loRat"_param, used == own ? packed(own.Narrow, settings.NarrowSpace) : used.Narrow},
       {"hiRat"_param, used == own ? packed(own.Wide, settings.WideSpace) : used.Wide}});
}

void SetBarParams(const LinearSymbol& symbol, int32_t barHeight) {
  DriverPdev& pdev = symbol.Pdev;
  const int32_t coarser = pdev.Param("HDPIRatio"_param) - 1;
  symbol.SetSize("xThick"_param, "yThick"_param);
  SetRatioParams(symbol);
  pdev.SetParams(
      {{"xExp"_param, symbol.Module()},
       {"yExp"_param, symbol.Module()},
       {"width"_param, symbol.BarLength()},
       {"height"_param, std::max(barHeight + coarser * (symbol.Rotation % 2 ? -16 : 7), 1)}});
  SetClockParams(pdev);
  SetTagFieldParams(pdev);
  if (SetTagJobParams(pdev))
    if (const RfidTagType* tag = FindRfidTagType(pdev, pdev.RfidJobRecord.TagType))
      pdev.SetParam("RFIDBlockSize"_param, tag->BlockSize);
}

int32_t FlagOf(const LinearSymbol& symbol, const Variable* variable) {
  constexpr int32_t kWithoutDescenders = 0x4;
  constexpr int32_t kOfFieldKind[] = {0, kTimeInBarcode, kDateInBarcode, 0x40, 0x80, 0x80};
  constexpr int32_t kOfOption[] = {0x100, 0x800, 0x1000, 0x2000, 0x4000, 0x10000};
  const LinearRecord& settings = symbol.Settings;
  int32_t flag = settings.Look.TextLine | settings.Verification << 26;
  if (variable && variable->Definition.Kind == kConcatVariable) flag |= kBarcodeOfVariables;
  if (const size_t kind = symbol.Pdev.ElementKind; kind < std::size(kOfFieldKind))
    flag |= kOfFieldKind[kind];
  for (size_t bit = 0; bit < std::size(kOfOption); ++bit)
    if (settings.Options >> bit & 1) flag |= kOfOption[bit];
  const bool needsDescenders =
      TakesFramedData(symbol.Pdev) && symbol.HasTextLine() &&
      IsOneOf(symbol.Type, "EAN13"_barcode, "EAN8"_barcode, "UPC_A"_barcode);
  return settings.Look.Descenders || needsDescenders ? flag : flag | kWithoutDescenders;
}

// Label programs write zeros for the date and time of production in GS1 data. The printer's clock
// replaces them.
void InsertProductionTime(const DriverPdev& pdev, std::string& data) {
  constexpr std::pair<int32_t, std::string_view> kFields[] = {
      {202, "8008\002TTUEFPQVWZagh"}, {kIndustrial, "8008[YY][MONTH02][DAY02][H024][MIN][SEC]"}};
  for (const auto& [family, field] : kFields)
    if (family == pdev.Family())
      ReplaceFirstInBuffer(data, kLongestTemplateValue, "8008000000000000", field);
}

bool EmitBars(const LinearSymbol& symbol) {
  DriverPdev& pdev = symbol.Pdev;
  const Variable* variable = ElementVariable(pdev);
  pdev.SetParam("Flag"_param, FlagOf(symbol, variable));
  std::string data = ConvertLinearData(symbol);
  if (IsOneOf(pdev.ElementKind, kTimeField, kDateField))
    data = LookupPicture(
        pdev.ElementKind == kTimeField ? pdev.Model->TimePictures : pdev.Model->DatePictures,
        variable ? variable->Values[kCurrentValue] : data);
  data = symbol.Escaped(data, symbol.Type);
  if (symbol.Type == "CODE128"_barcode) InsertProductionTime(pdev, data);
  symbol.ReplacePlaceholders(data);
  return symbol.Emit(BarcodeSlots::Linear, symbol.IsExpression ? symbol.Data : data);
}

}  // namespace

bool EmitLinearBarcode(const BarcodeElement& element, const ModelBarcode& definition) {
  std::optional<LinearSymbol> symbol = ReadLinear(element, definition);
  if (!symbol || definition.Kind != 0) return false;
  DriverPdev& pdev = element.Pdev;
  TakeVariableData(*symbol);
  DropGs1Marker(*symbol);
  if (!HasValidData(*symbol)) return false;

  symbol->Rotation =
      element.RotationOnPrinter(symbol->Settings.Look.Rotation + ExtraQuarterTurn(pdev));
  const int32_t wanted = BarHeight(*symbol);
  const int32_t height = std::min(wanted, definition.Bound2);
  if (element.Begin(symbol->Rotation, PlaceBars(*symbol, wanted), symbol->Data)) {
    SetBarParams(*symbol, height);
    if (!EmitBars(*symbol)) return false;
  }
  pdev.CurrentBarcodeType = element.Type;
  EmitReadableLine(*symbol, height);
  return true;
}

}  // namespace thermdrv
