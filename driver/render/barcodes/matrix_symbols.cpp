// Draws MaxiCode, Aztec and QR symbols.
#include "base/fixed_text.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/barcodes/generator.h"
#include "driver/render/elements/element_params.h"
#include "driver/render/symbologies/type_groups.h"

namespace thermdrv {
namespace {

using base::IsOneOf;
using base::TextOf;

bool PlacesMatrixByItsFoot(DriverPdev& pdev) {
  return pdev.Param("BarTopPos"_param) == 1 && IsOneOf(pdev.PrinterType(), 1200, 1210);
}

// One printer type takes the kind of an Aztec symbol and its layers apart.
void SplitAztecLayers(DriverPdev& pdev, int32_t code) {
  constexpr struct {
    int32_t First, Last, Kind;
    // Compact, full-range and rune symbols.
  } kForms[] = {{101, 104, 100}, {201, 232, 101}, {300, 300, 102}};
  pdev.SetParam("PDFtruncated"_param, 0);
  for (const auto& form : kForms)
    if (code >= form.First && code <= form.Last)
      pdev.SetParams({{"PDFsecurity"_param, form.Kind}, {"PDFtruncated"_param, code % 100}});
}

int32_t QrOffset(const BarcodeElement& element, int32_t rotation, int32_t module) {
  DriverPdev& pdev = element.Pdev;
  if (pdev.PrinterType() == 0) return element.Depth(rotation) + 3 * module;
  const bool byItsTop =
      pdev.Param("BarTopPos"_param) != 0 || TakesFramedData(pdev) || pdev.PrinterType() == 850;
  return byItsTop && !PlacesMatrixByItsFoot(pdev) ? 0 : element.Depth(rotation);
}

int32_t QrCorrectionCode(const DriverPdev& pdev, int32_t letter) {
  const size_t level = std::u32string_view(U"LMQH").find(letter);
  if (level == std::u32string_view::npos) return letter;
  if (pdev.PrinterType() == 500) return '1' + static_cast<int32_t>(level);
  return IsOneOf(pdev.PrinterType(), 990, 1170) ? static_cast<int32_t>(level) : letter;
}

}  // namespace

bool EmitMaxiCodeBarcode(const BarcodeElement& element) {
  if (!element.HasForm<MaxiCodeRecord>()) return false;
  const auto record = element.Record.Get<MaxiCodeRecord>(0);
  const int32_t rotation = element.RotationOnPrinter(record.Rotation);
  if (!element.Begin(rotation, element.Anchor(rotation))) return true;
  element.SetSize("width"_param, "height"_param);
  element.Pdev.AztecId = TextOf(record.PostalCode);
  element.Pdev.SetParams({{"Flag"_param, record.Mode},
                          {"PDFsecurity"_param, ParseDecimal(TextOf(record.PostalCode))},
                          {"PDFcolumns"_param, ParseDecimal(TextOf(record.Country))},
                          {"PDFrows"_param, ParseDecimal(TextOf(record.ServiceClass))},
                          {"xExp"_param, 0},
                          {"yExp"_param, 0}});
  return element.Emit(BarcodeSlots::Matrix, element.Escaped(TextOf(record.Message), element.Type));
}

bool EmitAztecBarcode(const BarcodeElement& element) {
  constexpr int32_t kTakesLayersApart = 990;
  if (!element.HasForm<AztecRecord>()) return false;
  DriverPdev& pdev = element.Pdev;
  const auto record = element.Record.Get<AztecRecord>(0);
  const std::string data = element.Escaped(element.DataOf(record), "MAXICODE"_barcode);
  const int32_t rotation = element.RotationOnPrinter(record.Rotation);
  const int32_t down = PlacesMatrixByItsFoot(pdev) ? element.Depth(rotation) : 0;
  if (!element.Begin(rotation, element.Anchor(rotation, {0, down}))) return true;

  pdev.AztecId = TextOf(record.Id);
  element.SetSize("width"_param, "height"_param);
  pdev.SetParams({{"Flag"_param, record.Flag},
                  {"PDFsecurity"_param, record.Correction},
                  {"PDFcolumns"_param, record.Columns},
                  {"PDFrows"_param, record.Rows},
                  {"xExp"_param, record.Module},
                  {"yExp"_param, 0}});
  if (pdev.PrinterType() == kTakesLayersApart) SplitAztecLayers(pdev, record.Correction);
  return element.Emit(BarcodeSlots::Matrix, data);
}

bool EmitQrBarcode(const BarcodeElement& element, const ModelBarcode& definition) {
  constexpr uint32_t kRotations = 0xF0, kUprightOnly = 0x10;
  constexpr int32_t kAutomaticMask = '9';
  if (!element.HasForm<QrRecord>()) return false;
  DriverPdev& pdev = element.Pdev;
  const auto record = element.Record.Get<QrRecord>(0);
  const std::string data = element.Escaped(element.DataOf(record), element.Type);
  const int32_t rotation = (definition.Flags & kRotations) == kUprightOnly
                               ? 0
                               : element.RotationOnPrinter(record.Rotation);
  const int32_t down = QrOffset(element, rotation, record.Module);
  if (!element.Begin(rotation, element.Anchor(rotation, {0, down}))) return true;

  pdev.SetParams({{"RFIDFieldType"_param, 0},
                  {"xExp"_param, record.Module},
                  {"width"_param, 0},
                  {"height"_param, element.Area.Height()},
                  {"Flag"_param, 0},
                  {"QRModel"_param, record.Model},
                  {"QRCorrection"_param, QrCorrectionCode(pdev, record.Correction)},
                  {"QRMask"_param, record.Mask == kAutomaticMask ? '0' : record.Mask}});
  AssignDateTimeSequence(pdev);
  return element.Emit(BarcodeSlots::Linear, data);
}

}  // namespace thermdrv
