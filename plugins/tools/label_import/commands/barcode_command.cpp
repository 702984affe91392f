// The command "B", which places the top left corner of a barcode at a position.
#include "common/errors.h"
#include "common/text/translate.h"
#include "drawing/shapes/shape_guards.h"
#include "model/objects/barcodes/symbologies/composite.h"
#include "model/objects/barcodes/symbologies/linear.h"
#include "model/objects/barcodes/symbologies/matrix.h"
#include "model/objects/barcodes/symbologies/retail.h"
#include "model/objects/barcodes/types/barcode_registry.h"
#include "plugins/tools/label_import/commands/barcode_options.h"
#include "plugins/tools/label_import/commands/barcode_type.h"
#include "plugins/tools/label_import/commands/commands.h"
#include "plugins/tools/label_import/commands/placement.h"

namespace orv {
namespace {

using enum TzelTextDataResult;

constexpr int kDefaultStandardSize = 3;

// Sizes of a barcode in millimetres. The command may omit them, which leaves them 0.
struct TBarcodeSizes {
  float Height = 0;  // height of a module or row, if the barcode consists of those
  float NE = 0;
  float Ratio = 0;
  int SCSize = kDefaultStandardSize;
  bool IsInverted = false;
};

// Returns the class of a symbology. The GS1 symbologies are only registered if a plug-in exists,
// but labels can always contain them.
const TZWDeShapeClass* ClassOf(TzelBarcodeType type) {
  using enum TzelBarcodeType;
  if (const auto* const registered = TzelRegisterBarcode::FindBarcodeClass(type)) return registered;
  if (type == bcBarcode_EAN_128) return &TzelBC_EAN128::kClass;
  if (type == bcBarcode_EAN_18) return &TzelBC_EAN18::kClass;
  return type == bcBarcode_EAN_Datamatrix ? &TzelBC_EANDatamatrix::kClass : nullptr;
}

// Reads the ratio of wide to narrow elements, written as "5:2" or "2.5".
double RatioOf(const QString& field) {
  if (!field.contains(u':')) return NumberOf(field);
  const int narrow = IntegerOf(field.section(u':', 1), 0);
  if (narrow == 0) throw Ezel(Tr("Division by zero"));
  return NumberOf(field.section(u':', 0, 0)) / narrow;
}

// Reads "height,narrow,ratio" or "SC3,ratio". All parts are optional. For an inverted barcode, "n"
// and its frame follow.
TBarcodeSizes ReadSizes(TCommandLine& line) {
  QStringList fields = line.FieldsUpToSemicolon();
  const qsizetype inverted = fields.indexOf(u"n");
  if (inverted >= 0) fields.resize(inverted);
  TBarcodeSizes sizes{.IsInverted = inverted >= 0};
  const QString first = fields.value(0);
  if (first.size() > 2 && first.startsWith(u"SC", Qt::CaseInsensitive)) {
    sizes.Ratio = static_cast<float>(RatioOf(fields.value(1)));
    sizes.SCSize = IntegerOf(first.mid(2, 1), kDefaultStandardSize);
    return sizes;
  }
  // Lengths are rounded to hundredths of a millimetre, as if the program were in millimetres.
  // Otherwise, small errors of the module width would add up over the whole barcode.
  const auto length = [&](int index) {
    return static_cast<float>(std::round(line.Length(fields.value(index)) * 100) / 100);
  };
  sizes.Height = length(0);
  sizes.NE = length(1);
  sizes.Ratio = static_cast<float>(RatioOf(fields.value(2)));
  return sizes;
}

void SetModules(TzelBarcode& barcode, const TBarcodeSizes& sizes) {
  if (auto* const matrix = dynamic_cast<TzelMatrixBarcode*>(&barcode)) {
    if (sizes.Height > 0) matrix->SetDotSize(sizes.Height);
  } else if (auto* const stacked = dynamic_cast<TzelBC_CustomPDF417*>(&barcode)) {
    if (sizes.NE > 0) stacked->SetModuleWidth(sizes.NE);
    if (sizes.Height > 0) stacked->SetModuleHeight(sizes.Height);
  } else if (barcode.GetBarcodeType() != TzelBarcodeType::bcBarcode_FIM) {
    // The narrow element is set first, because the ratio is rounded to whole dots of it.
    if (sizes.NE > 0)
      barcode.SetNarrowElement(sizes.NE);
    else
      SetProperty(barcode, u"StandardCodeSize", sizes.SCSize);
    if (sizes.Ratio > 0) barcode.SetRatio(sizes.Ratio);
  }
}

// Sets the data of the barcode, and some settings that are a part of it.
void SetData(TzelBarcode& barcode, TObjectData data) {
  constexpr QStringView kComposite = u"[U:2D]";
  constexpr QStringView kUtf8Header = u"[U:$EF][U:$BB][U:$BF]";
  if (auto* const code128 = dynamic_cast<TzelBC_CustomC128*>(&barcode))
    code128->SetCode128Subset(data.Code128Subset);
  // The printer always adds this check character, so the data does not contain it.
  if (auto* const health = dynamic_cast<TzelBC_HIBC*>(&barcode))
    health->SetAdditionalMod43CheckDigit(true);
  auto* const dataBar = dynamic_cast<TzelBC_RSS14Basic*>(&barcode);
  if (const qsizetype tag = data.Text.indexOf(kComposite); dataBar && tag >= 0) {
    dataBar->SetCompositeData(data.Text.sliced(tag + kComposite.size()));
    data.Text.truncate(tag);
  }
  if (data.Text.startsWith(kUtf8Header) && SetProperty(barcode, u"UTF8Header", true))
    data.Text.remove(0, kUtf8Header.size());
  data.ApplyTo(barcode);
}

// Converts the height of a row, which the printer's command contains, to the height of the barcode.
// There are three modules between two rows.
float DataBarHeight(const TzelBC_RSS14Basic& barcode, float row) {
  const auto* const basic = dynamic_cast<const TzelBC_RSS14*>(&barcode);
  const auto* const expanded = dynamic_cast<const TzelBC_RSS14Expanded*>(&barcode);
  const float gap = 3 * barcode.GetNarrowElement();
  if (basic && basic->Mode() == TzelRSS14Mode::rssStackedOmni)
    row = 2 * row + gap;
  else if (basic && basic->Mode() != TzelRSS14Mode::rssStandard)
    return row;
  if (expanded && expanded->Mode() == TzelRSS14ExpandedMode::rssExpandedStacked)
    row = 3 * row + gap;
  return row + barcode.CompositeHeight();
}

// Sets the height. This must be called after setting the data, which determines the number of rows.
void SetHeight(TzelBarcode& barcode, float height) {
  if (height <= 0 || dynamic_cast<Tzel2DBarcode*>(&barcode)) return;
  const auto* const block = dynamic_cast<TzelBC_CodablockF*>(&barcode);
  const auto rows = static_cast<float>(block ? std::max(block->ElmsCount(), 1) : 1);
  if (const auto* const dataBar = dynamic_cast<TzelBC_RSS14Basic*>(&barcode))
    height = DataBarHeight(*dataBar, height);
  barcode.SetHeight(rows * height);
  // SetHeight includes corner marks and borders, unlike the printer's height, so the difference is
  // subtracted. Differences of less than half an internal unit are caused by rounding.
  const float excess = (block ? block->ElmsHeight() : barcode.GetHeightWithinMarks()) - height;
  if (rows * std::abs(excess) * CoordsPixelsPerMMConvertValue > 0.5f)
    barcode.SetHeight(rows * (height - excess));
}

void Place(TzelBarcode& barcode, const TObjectHead& head, const TJustification& justification) {
  SetProperty(barcode, u"Alignment", static_cast<int>(justification.Alignment));
  const TRectF bars = barcode.GetMMBounds();
  const TPointF anchor(bars.Left + justification.Share() * bars.Width(), bars.Top);
  TurnAndPlace(barcode, anchor, head, justification);
}

}  // namespace

void DecodeBarcode(TConversion& conversion, TCommandLine& line) {
  const TObjectHead head = conversion.ReadHead(line);
  const std::optional<TBarcodeKind> kind = ResolveBarcodeType(line.NextField());
  if (!kind) return conversion.Log.AddError(N_("Unknown barcode type %s"), line.Text());
  const TBarcodeSizes sizes = ReadSizes(line);
  const TObjectData data = AnalyseTextData(conversion, line, head);

  conversion.Label.SetActiveLayer(head.Layer);
  auto* const barcode =
      dynamic_cast<TzelBarcode*>(conversion.Label.AddBarCodeObject(ClassOf(kind->Type)));
  if (!barcode) return;
  if (data.DataResult == tdrText || data.DataResult == tdrFormula)
    conversion.GiveName(*barcode, head.Name);
  {
    const TShapeUpdate oneRendering(*barcode);
    barcode->Pen().SetColor(head.Layer->ObjectsDefaultProperties().Pen.Color);
    SetProperty(*barcode, u"Interpretation", kind->Interpretation);
    SetProperty(*barcode, u"FullASCIISupport", kind->IsFullASCII);
    // By default, the printer calculates the price check digit of an in-store number. An option can
    // switch that off.
    SetProperty(*barcode, u"CheckDigit", true);
    SetModules(*barcode, sizes);
    barcode->SetInvisible(data.Invisible);
    if (sizes.IsInverted) barcode->SetInverted(true);
    SetData(*barcode, data);
  }
  for (const QString& option : kind->Options)
    ApplyBarcodeOption(conversion, line, *barcode, option);
  SetHeight(*barcode, sizes.Height);
  Place(*barcode, head, data.Justification);
}

}  // namespace orv
