#include "export/barcodes/barcode_field.h"

#include "base/one_of.h"
#include "common/text/check_digits.h"
#include "drawing/containers/layer.h"
#include "drawing/geometry/convert.h"
#include "export/barcodes/symbology.h"
#include "export/barcodes/wizard_content.h"
#include "export/fields/justification.h"
#include "export/fields/references.h"
#include "export/formulas/linked_content.h"
#include "export/pictures/rendering.h"
#include "model/document/text/text_helper.h"
#include "model/objects/barcodes/object/data_check.h"
#include "model/objects/barcodes/object/interpretation_barcode.h"
#include "model/objects/barcodes/parts/bar_rules.h"
#include "model/objects/barcodes/symbologies/composite.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/types/barcode_registry.h"
#include "model/objects/text/text.h"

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

// Returns whether the barcode's data ends with the right check character of an HIBC.
bool HasCheckCharacter(const TzelBarcode& barcode) {
  const QString data = barcode.BarcodePart().GetCompleteTextTrimmed().toUpper();
  return barcode.GetSuffix().isEmpty() && !data.isEmpty() &&
         data.back() == TzelUtils::Modulo43(data.chopped(1));
}

// Returns whether the last character of an HIBC is data. The printer adds the check character, so
// that of a typed text is not sent. Linked data can lack it, and one counter's number in 43 ends
// like it by chance.
bool EndsWithData(TQLHelper& helper, TzelBarcode& barcode) {
  return barcode.GetBarcodeType() == bcBarcode_HIBC && helper.Origins.Has(barcode, TOrigin::Link) &&
         (helper.Origins.Has(barcode, TOrigin::Counter) || !HasCheckCharacter(barcode));
}

// Warns the user if the printer will replace the last character of an HIBC by its check character.
void CheckHIBC(TQLHelper& helper, TzelBarcode& barcode) {
  const QString text = TrimmedData(barcode.GetText());
  if (barcode.BarcodePart().Settings().AdditionalCheckDigit || text.isEmpty() ||
      EndsWithData(helper, barcode) || text.back() == TzelUtils::Modulo43(text.chopped(1)))
    return;
  helper.AddMessage(N_("The printer replaces the last character of the barcode '%s' by its check "
                       "character"),
                    barcode.Name());
}

// Returns the data that the bars on the screen contain. It has the right check digit, whatever was
// typed.
QString DataToSend(TQLHelper& helper, TzelBarcode& barcode) {
  const QString data = EndsWithData(helper, barcode) ? barcode.GetText() : barcode.GetQText();
  // If GetQText has removed the check digit, the printer adds it.
  const QString corrected = data == barcode.GetText() ? CorrectedNumber(barcode) : QString();
  return corrected.isEmpty() ? data : corrected;
}

bool SendsAsItIs(TQLHelper& helper, TzelBarcode& barcode, const QString& text) {
  return TrimmedData(DataToSend(helper, barcode)) == TrimmedData(text);
}

// Returns whether the text's field contains the value as the label shows it. Such a value comes
// from the computer, and may have lost characters that a barcode needs.
bool IsSentAsShown(const TQLHelper& helper, const TzelText& text) {
  const TZWDeShapeBase* const source = PrinterSource(helper, text.DataLink());
  const auto* const sourceText = dynamic_cast<const TzelText*>(source);
  return sourceText ? IsSentAsShown(helper, *sourceText) : !source;
}

// Returns the text in the field of the barcode's source.
QString TextInField(const TQLHelper& helper, const TzelBarcode& barcode) {
  const auto* const source = dynamic_cast<const TzelText*>(barcode.DataLink().Variable());
  const QString text = barcode.GetSourceText();
  return source && IsSentAsShown(helper, *source) ? TzelTextHelper::AsShown(text) : text;
}

// Throws EzelException for data from outside that the barcode cannot hold.
void CheckData(TQLHelper& helper, TzelBarcode& barcode) {
  const TSet<TOrigin> origins = helper.Origins.Of(barcode);
  const bool isKnown =
      origins.Contains(TOrigin::Outside) && !origins.Contains(TOrigin::PrinterAlone);
  if (isKnown && !barcode.GetInvisible() && !helper.Qty.Preview) CheckLinkedData(barcode);
}

QString KnownData(TQLHelper& helper, TzelBarcode& barcode) {
  if (helper.Origins.Has(barcode, TOrigin::Counter)) helper.CountByComputer(barcode);
  if (barcode.GetBarcodeType() == bcBarcode_HIBC) CheckHIBC(helper, barcode);
  const bool keepsBlanks = barcode.GetBarcodeType() == bcBarcode_Code39;
  const QString data = DataToSend(helper, barcode);
  return SafeValue(helper, barcode, keepsBlanks ? data : TrimmedData(data));
}

// Returns the reference without a counter's surplus zeros. The printer writes a counter as long as
// its maximum, and an EAN would take the last digit of a full number for its check digit.
QString WithoutSurplus(const TQLHelper& helper, const TzelBarcode& barcode,
                       const QString& reference) {
  const TZWDeShapeBase* const source = PrinterSource(helper, barcode.DataLink());
  const int digits = DataDigits(barcode);
  const qsizetype surplus = CounterDigits(source) - digits;
  if (digits == 0 || surplus <= 0 || barcode.GetSourceText().size() > digits) return reference;
  return Bracketed(ReferenceName(helper, *source) + u',' + QString::number(surplus + 1));
}

// Tells the user whether to enter the check digit at the printer. This is for data that only the
// printer knows, such as the answer to its prompt.
void ReportCheckDigit(TQLHelper& helper, const TzelBarcode& barcode) {
  const TzelBarcodeType type = barcode.GetBarcodeType();
  const bool isGtin = base::IsOneOf(type, bcBarcode_ITF14, bcBarcode_SCC14);
  const bool hasOption = barcode.BarcodePart().Settings().AdditionalCheckDigit;
  const bool isAdded = isGtin ? hasOption : type == bcBarcode_HIBC && !hasOption;
  if (base::IsOneOf(type, bcBarcode_PZN, bcBarcode_EAN_18)) {
    helper.AddMessage(N_("The barcode '%s' gets its number on the printer, which does not add the "
                         "check digit. Enter the number with it."),
                      barcode.Name());
  } else if (isAdded) {
    helper.AddMessage(N_("The barcode '%s' gets its number on the printer, which adds the check "
                         "digit. Enter the number without it."),
                      barcode.Name());
  }
}

// Returns the data of an SSCC with its identifier and check digit, which the printer would not add.
// `data` can contain references.
QString CompleteSSCC(TQLHelper& helper, TzelBarcode& barcode, const QString& data) {
  if (!helper.Knows(barcode))
    return barcode.GetStdClipboardText().startsWith(u'(') ? data : "(00)" + data;
  if (helper.Origins.Has(barcode, TOrigin::Counter)) helper.CountByComputer(barcode);
  const QString sscc = EncodedSSCC(barcode);
  return sscc.isEmpty() ? data : sscc;
}

// Returns the width of the blank module at the start of a DataBar. Its bounds include this module
// when there are quiet-zone marks.
float BlankBefore(const TzelBarcode& barcode) {
  const std::vector<TRect>& bars = barcode.BarcodePart().Bitmap().Bars;
  if (!dynamic_cast<const TzelBC_RSS14Basic*>(&barcode) || bars.empty()) return 0;
  const int modules = bars.front().Left - barcode.BarcodePart().Result().GetPoints(0).x;
  return static_cast<float>(modules) * barcode.GetNarrowElement();
}

// Returns the field for aligning the bars. The printer aligns them without their quiet zones.
TJustifyField FieldOf(const TzelBarcode& barcode) {
  TRectF bars = barcode.GetMMBounds();
  bars.Left += BlankBefore(barcode);
  if (!barcode.Published().Find(u"Alignment")) return {bars.Left};
  return JustifyFieldOf(barcode, bars.Left, bars.Right);
}

QString PZNLineName(const TQLHelper& helper, const QString& field) {
  return helper.FormedName(field + u'T');
}

// Returns the text below a PZN, or an empty text when the barcode has no data.
QString PZNLine(const QString& field, const QString& data) {
  return data.isEmpty() ? QString() : "PZN - " + Bracketed(field + ",2");
}

// Adds the text below a PZN as a separate object, because the printer only knows the Code 39
// itself.
void GeneratePZNInterpretationText(TQLHelper& helper, const TzelInterpretationBarcode& barcode,
                                   const QString& field, const QString& data, bool colorLayer) {
  const TzelText& line = barcode.InterpretationText();
  const QString name = PZNLineName(helper, field);
  const TPointF start(
      barcode.GetLeft() + (line.Negative() ? (barcode.GetWidth() - line.GetWidth()) / 2 : 0),
      line.GetText().isEmpty() ? line.GetBottom()
                               : TZWDeUtils::InternalUnitsToMM(line.RefPoint()).y);
  const bool colored = TQLHelper::IsColored(line.Brush().GetColor(), colorLayer);
  helper.DefineField(name,
                     FieldCommand('T', name) + TurnedPosition(helper, barcode, start, colored) +
                         ",3," + helper.printFloat(line.GetHeight()) + u';' +
                         InvisibleMark(helper, barcode, barcode.Pen().Color()) +
                         JustifyFunction(helper, {0, barcode.GetWidth(), TAlignment::taCenter}),
                     PZNLine(field, data));
}

void CheckPZNResolution(TQLHelper& helper, const TzelBarcode& barcode) {
  if (helper.LayerResolutionMatch(*barcode.GetLayer())) return;
  helper.AddMessage(
      N_("Layer resolution does not match printer's one. It is recommended to have the same layer "
         "resolution as the printer to get an accurate WYSIWYG for the following barcode '%s'"),
      barcode.Name());
}

// Returns whether a picture has to replace bars that the printer would print over what is beside
// them, because it makes each module a whole number of dots. The printer keeps those that it
// changes or verifies itself, and those whose field is filled in later or named in a text.
bool OutgrowsItsPlace(TQLHelper& helper, TzelBarcode& barcode) {
  return helper.Qty.OutputMode == TzelOutputMode::Print && !barcode.Verifier() &&
         !helper.Origins.ChangesOnPrinter(barcode) &&
         InvisibleMark(helper, barcode, barcode.Pen().Color()).isEmpty() &&
         !barcode.FitsInWholeDots(ZoomOf(helper)) && !IsNamedInText(helper, barcode);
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

void TQBarcode::toQuillan(TzelBarcode& barcode, bool colorLayer) {
  const QString data = GetBCText(barcode);
  const QString name = QuillanNameOf(barcode);
  const bool isNew = FHelper.CompleteQDef();
  if (!isNew && name.isEmpty()) return;
  const auto placed = FPlaced.find(&barcode);
  if (!isNew && placed == FPlaced.end()) return FImages.toQuillan2(barcode, colorLayer);
  // A picture is needed if some dots are hidden, if the bars would hide others, or if the barcode
  // must be cut at the edge between the print heads.
  const bool hasOneInk = FHelper.IsCovered(barcode) || OutgrowsItsPlace(FHelper, barcode);
  if (!hasOneInk && !ReachesOtherHead(FHelper, barcode))
    return isNew ? Define(barcode, name, data, colorLayer) : Replace(barcode, data, colorLayer);
  if (hasOneInk) FHelper.OneInkPictures.insert(&barcode);
  if (!isNew) {
    Fill(barcode, ReferenceName(FHelper, barcode), {});
    FPlaced.erase(placed);
  }
  FImages.toQuillan2(barcode, colorLayer);
}

QString TQBarcode::DataOf(TzelBarcode& barcode) {
  CheckData(FHelper, barcode);
  // If the computer knows the values of all data items, the barcode already has the right text.
  if (barcode.HasDataItems() && RefersToPrinter(FHelper, barcode))
    return GetWizardContent(FHelper, barcode);
  const TzelDatalink& link = barcode.DataLink();
  const QString reference =
      WithoutSurplus(FHelper, barcode, GetQLContentValue(FHelper, barcode, link));
  if (reference.isEmpty()) return KnownData(FHelper, barcode);
  if (FHelper.Knows(link))
    return SendsAsItIs(FHelper, barcode, TextInField(FHelper, barcode))
               ? reference
               : KnownData(FHelper, barcode);
  ReportCheckDigit(FHelper, barcode);
  return reference;
}

QString TQBarcode::GetBCText(TzelBarcode& barcode) {
  constexpr const char* kSubsets[] = {"[U:CODEA]", "[U:CODEB]", "[U:CODEC]", ""};
  const TzelBarcodeType type = barcode.GetBarcodeType();
  const TBarSettings& settings = barcode.BarcodePart().Settings();
  const QString plain = DataOf(barcode);
  // Without data no bars are printed, so the prefix and suffix are left out too.
  if (plain.isEmpty()) return {};
  QString data = plain;
  if (type == bcBarcode_Code128) data.prepend(kSubsets[static_cast<int>(settings.Code128Subset)]);
  if (type == bcBarcode_PZN) data.prepend(u'-');
  if (dynamic_cast<TzelBC_RSS14Basic*>(&barcode) && !settings.CompositeData.isEmpty())
    data += "[U:2D]" + settings.CompositeData;
  data = BeforeField(barcode.GetPrefix()) + data + barcode.GetSuffix();
  if (type == bcBarcode_EAN_18 && !barcode.HasDataItems())
    data = CompleteSSCC(FHelper, barcode, data);
  if (type == bcBarcode_QR && settings.UTF8Header) data.prepend("[U:$EF][U:$BB][U:$BF]");

  const bool isKnown = FHelper.Knows(barcode);
  // The data is a reference to an empty text.
  if (data != plain && isKnown && barcode.GetText().isEmpty()) return {};
  const bool holdsItsText = data == plain && SendsAsItIs(FHelper, barcode, barcode.GetText());
  if (holdsItsText || !isKnown) {
    FHelper.ChangedObjects.erase(&barcode);
  } else {
    FHelper.ChangedObjects.insert(&barcode);
  }
  return data;
}

void TQBarcode::Define(TzelBarcode& barcode, const QString& field, const QString& data,
                       bool colorLayer) {
  const TJustifyField place = FieldOf(barcode);
  const TPointF corner(place.Left, barcode.GetMMBounds().Top);
  const bool colored = TQLHelper::IsColored(barcode.Pen().Color(), colorLayer);
  const QString symbology = SymbologyPart(FHelper, barcode);
  FHelper.DefineField(field,
                      FieldCommand('B', field) + TurnedPosition(FHelper, barcode, corner, colored) +
                          u',' + symbology + u';' +
                          InvisibleMark(FHelper, barcode, barcode.Pen().Color()) +
                          JustifyFunction(FHelper, place),
                      data);
  FPlaced[&barcode].push_back({field, corner, symbology});
  if (barcode.GetBarcodeType() != bcBarcode_PZN) return;
  CheckPZNResolution(FHelper, barcode);
  if (barcode.GetInterpretation())
    GeneratePZNInterpretationText(FHelper, static_cast<TzelInterpretationBarcode&>(barcode), field,
                                  data, colorLayer);
}

void TQBarcode::Replace(TzelBarcode& barcode, const QString& data, bool colorLayer) {
  constexpr float kSlack = 0.05f;  // in millimetres, less than a dot at 300 dpi
  const TPointF corner(FieldOf(barcode).Left, barcode.GetMMBounds().Top);
  const QString symbology = SymbologyPart(FHelper, barcode);
  const std::vector<TPlacedField>& fields = FPlaced[&barcode];
  const auto field = std::ranges::find_if(fields, [&](const TPlacedField& placed) {
    return placed.Symbology == symbology && std::abs(placed.Corner.x - corner.x) < kSlack &&
           std::abs(placed.Corner.y - corner.y) < kSlack;
  });
  const bool isPlaced = field != fields.end();
  const QString present = ReferenceName(FHelper, barcode);
  // A barcode without bars has no position, so its field can always be reused.
  if (barcode.BarcodePart().Bitmap().IsEmpty() || (isPlaced && field->Name == present) ||
      IsNamedInText(FHelper, barcode)) {
    const bool force =
        FHelper.IsReplaceTemplate && IsStandaloneShape(FHelper, barcode, barcode.DataLink());
    return Fill(barcode, present, data, force);
  }

  const QString name = isPlaced ? field->Name : FHelper.FurtherName(QuillanNameOf(barcode));
  FHelper.MovedTo[&barcode] = name;
  Fill(barcode, present, {});
  isPlaced ? Fill(barcode, name, data) : Define(barcode, name, data, colorLayer);
}

void TQBarcode::Fill(const TzelBarcode& barcode, const QString& field, const QString& data,
                     bool force) {
  FHelper.ReplaceField(field, data, force);
  if (barcode.GetBarcodeType() != bcBarcode_PZN || !barcode.GetInterpretation()) return;
  FHelper.ReplaceField(PZNLineName(FHelper, field), PZNLine(field, data));
}

}  // namespace orv
