#include "export/barcodes/barcode_field.h"

#include "base/one_of.h"
#include "common/text/check_digits.h"
#include "drawing/containers/layer.h"
#include "drawing/geometry/convert.h"
#include "export/barcodes/symbology.h"
#include "export/barcodes/wizard_content.h"
#include "export/fields/justification.h"
#include "export/formulas/linked_content.h"
#include "model/objects/barcodes/object/data_check.h"
#include "model/objects/barcodes/object/interpretation_barcode.h"
#include "model/objects/barcodes/parts/bar_rules.h"
#include "model/objects/barcodes/symbologies/composite.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/types/barcode_registry.h"

namespace orv {

using enum TzelBarcodeType;

namespace {

bool IsRefused(int cpuType, const TzelBarcode& barcode) {
  if (cpuType < 1 || cpuType > 3) return false;
  const TzelBarcodeType type = barcode.GetBarcodeType();
  const TBarSettings& settings = barcode.BarcodePart().Settings();
  if (base::IsOneOf(type, bcBarcode_EAN_128, bcBarcode_EAN_Datamatrix)) return true;
  if (type == bcBarcode_DataMatrix) return settings.MatrixSize != TzelDMSizes::zeldmSizeAuto;
  return cpuType == 3 && (base::IsOneOf(type, bcBarcode_Aztec, bcBarcode_QR) ||
                          dynamic_cast<const TzelCompositeBarcode*>(&barcode) ||
                          (type == bcBarcode_Code39 && settings.FullASCII));
}

// The printer adds the last character of an HIBC, so the one that was typed is not sent.
void CheckHIBC(TQLHelper& helper, const TzelBarcode& barcode) {
  const QString text = TrimmedData(barcode.GetText());
  if (barcode.BarcodePart().Settings().AdditionalCheckDigit || text.isEmpty() ||
      text.back() == TzelUtils::Modulo43(text.chopped(1)))
    return;
  helper.AddMessage(N_("The printer replaces the last character of the barcode '%s' by its check "
                       "character"),
                    barcode.Name());
}

// What the bars on the screen hold.
QString KnownData(TQLHelper& helper, TzelBarcode& barcode) {
  const bool isPrinted = !barcode.GetInvisible() && !helper.Qty.Preview;
  if (isPrinted && helper.Origins.Has(barcode, TOrigin::Outside)) CheckLinkedData(barcode);
  if (barcode.GetBarcodeType() == bcBarcode_HIBC) CheckHIBC(helper, barcode);
  const bool keepsBlanks = barcode.GetBarcodeType() == bcBarcode_Code39;
  const QString data = barcode.GetQText();
  return SafeValue(helper, barcode, keepsBlanks ? data : TrimmedData(data));
}

QString DataOf(TQLHelper& helper, TzelBarcode& barcode) {
  // A wizard whose values the computer knows needs no other text than the one that it has made.
  if (barcode.HasDataItems() && RefersToPrinter(helper, barcode))
    return GetWizardContent(helper, barcode);
  const QString reference = GetQLContentValue(helper, barcode, barcode.DataLink());
  return reference.isEmpty() ? KnownData(helper, barcode) : reference;
}

QString GetBCText(TQLHelper& helper, TzelBarcode& barcode) {
  constexpr const char* kSubsets[] = {"[U:CODEA]", "[U:CODEB]", "[U:CODEC]", ""};
  const TzelBarcodeType type = barcode.GetBarcodeType();
  const TBarSettings& settings = barcode.BarcodePart().Settings();
  QString data = DataOf(helper, barcode);
  if (type == bcBarcode_Code128) data.prepend(kSubsets[static_cast<int>(settings.Code128Subset)]);
  if (type == bcBarcode_PZN && !data.isEmpty()) data.prepend(u'-');
  if (dynamic_cast<TzelBC_RSS14Basic*>(&barcode) && !settings.CompositeData.isEmpty())
    data += "[U:2D]" + settings.CompositeData;
  data = barcode.GetPrefix() + data + barcode.GetSuffix();
  return type == bcBarcode_QR && settings.UTF8Header ? "[U:$EF][U:$BB][U:$BF]" + data : data;
}

// The printer aligns the bars, without their quiet zones.
TJustifyField FieldOf(const TzelBarcode& barcode) {
  const TRectF bars = barcode.GetMMBounds();
  if (!barcode.Published().Find(u"Alignment")) return {bars.Left};
  return JustifyFieldOf(barcode, bars.Left, bars.Right);
}

// The printer only knows the Code 39 under a PZN, so the line is a text of its own.
void GeneratePZNInterpretationText(TQLHelper& helper, const TzelInterpretationBarcode& barcode,
                                   bool colorLayer) {
  const TzelText& line = barcode.InterpretationText();
  const QString name = barcode.GetQuillanName();
  const TPointF start(
      barcode.GetLeft() + (line.Negative() ? (barcode.GetWidth() - line.GetWidth()) / 2 : 0),
      line.GetText().isEmpty() ? line.GetBottom()
                               : TZWDeUtils::InternalUnitsToMM(line.RefPoint()).y);
  const bool colored = TQLHelper::IsColored(line.Brush().GetColor(), colorLayer);
  helper.Builder().AppendLine(
      FieldCommand('T', name + u'T') + TurnedPosition(helper, barcode, start, colored) + ",3," +
          helper.printFloat(line.GetHeight()) + u';' + InvisibleMark(barcode) +
          JustifyFunction(helper, {0, barcode.GetWidth(), TAlignment::taCenter}),
      "PZN - " + Bracketed(name + ",2"));
}

void CheckPZNResolution(TQLHelper& helper, const TzelBarcode& barcode) {
  if (helper.LayerResolutionMatch(*barcode.GetLayer())) return;
  helper.AddMessage(
      N_("Layer resolution does not match printer's one. It is recommended to have the same layer "
         "resolution as the printer to get an accurate WYSIWYG for the following barcode '%s'"),
      barcode.Name());
}

}  // namespace

bool TQBarcode::NeedsToBeGraphic(const TzelBarcode& barcode) {
  return barcode.GetInverted() && (dynamic_cast<const Tzel2DBarcode*>(&barcode) ||
                                   dynamic_cast<const TzelCompositeBarcode*>(&barcode));
}

bool TQBarcode::CheckBCAvailability(TQLHelper& helper, const TzelBarcode& barcode) {
  if (!IsRefused(helper.CPUType, barcode)) return true;
  // Documents may hold symbologies that users can no longer choose.
  const QString name = TzelRegisterBarcode::FindBarcodeName(barcode.ShapeClass());
  helper.AddMessage(N_("The following '%s' barcode is not supported by this CPU"),
                    name.isEmpty() ? FactsOf(barcode.GetBarcodeType()).Keyword : name);
  return false;
}

void TQBarcode::toQuillan(TQLHelper& helper, TzelBarcode& barcode, bool colorLayer) {
  const QString name = barcode.GetQuillanName();
  const QString data = GetBCText(helper, barcode);
  if (!helper.CompleteQDef()) {
    const bool force =
        helper.IsReplaceTemplate && IsStandaloneShape(helper, barcode, barcode.DataLink());
    return helper.ReplaceField(name, data, force);
  }

  const TJustifyField field = FieldOf(barcode);
  const TPointF corner(field.Left, barcode.GetMMBounds().Top);
  const bool colored = TQLHelper::IsColored(barcode.Pen().Color(), colorLayer);
  helper.DefineField(name,
                     FieldCommand('B', name) + TurnedPosition(helper, barcode, corner, colored) +
                         u',' + SymbologyPart(helper, barcode) + u';' + InvisibleMark(barcode) +
                         JustifyFunction(helper, field),
                     data);
  if (barcode.GetBarcodeType() != bcBarcode_PZN) return;
  CheckPZNResolution(helper, barcode);
  if (barcode.GetInterpretation())
    GeneratePZNInterpretationText(helper, static_cast<TzelInterpretationBarcode&>(barcode),
                                  colorLayer);
}

}  // namespace orv
