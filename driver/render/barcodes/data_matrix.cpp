#include "base/one_of.h"
#include "driver/modeldb/text/numbers.h"
#include "driver/render/barcodes/generator.h"
#include "driver/render/symbologies/symbol_sizes.h"

namespace thermdrv {
namespace {

using base::IsOneOf;

constexpr int32_t kEcc200 = 20;

// The printers of one family take a counter's step and count at the end of the data:
// "###step#count".
void TakeCounter(DriverPdev& pdev, std::string_view& data) {
  constexpr int32_t kCounterInData = 245;
  const size_t at = pdev.Family() == kCounterInData ? data.find("###") : std::string_view::npos;
  if (at == std::string_view::npos) return;
  const std::string_view numbers = data.substr(at + 3);
  const size_t second = numbers.find('#');
  const int32_t step = ParseDecimal(numbers);
  const int32_t count =
      second == std::string_view::npos ? 0 : ParseDecimal(numbers.substr(second + 1));
  if (step == 0 || count == 0) return;
  pdev.CountStep = step;
  pdev.CountNum = count;
  data = data.substr(0, at);
}

int32_t CorrectionCode(const DriverPdev& pdev, int32_t ecc) {
  constexpr int32_t kTakesEccItself = 502;
  constexpr std::pair<int32_t, int32_t> kCodes[] = {{0, 0},  {1, 0},  {26, kEcc200}, {200, kEcc200},
                                                    {50, 3}, {80, 6}, {140, 12}};
  if (pdev.Family() == kTakesEccItself) return ecc;
  for (const auto& [level, code] : kCodes)
    if (level == ecc) return code;
  return ecc + 2;
}

void SetShapeParams(const BarcodeElement& element, const DataMatrixRecord& record,
                    const ModelBarcode& definition) {
  DriverPdev& pdev = element.Pdev;
  const bool moduleIsExpansion = IsOneOf(pdev.PrinterType(), 970, 1170);
  const bool sizeIndexIsFlag = IsOneOf(pdev.PrinterType(), 510, 1170);
  const bool sizeNumberIsRows = pdev.PrinterType() == 500;

  std::pair module{"width"_param, "height"_param}, extent{"xExp"_param, "yExp"_param};
  if (moduleIsExpansion) std::swap(module, extent);
  element.SetSize(extent.first, extent.second);
  const int32_t index = SizeIndex(kDataMatrixSizes, {record.Rows, record.Columns});
  const int32_t sizeNumber = index < std::ssize(kDataMatrixSizes) ? index + 1 : 0;
  const int32_t correction = CorrectionCode(pdev, record.Ecc);
  const int32_t format = correction == kEcc200 ? 1 : record.FormatId;
  // In the templates, PDFcolumns has the rows and PDFrows the columns.
  pdev.SetParams(
      {{module.first, OrLowest(record.ModuleWidth, definition.Bound1, definition.Bound2)},
       {module.second, OrLowest(record.ModuleHeight, definition.Bound3, definition.Bound4)},
       {"Flag"_param, sizeIndexIsFlag ? index : format},
       {"PDFsecurity"_param, correction},
       {"PDFcolumns"_param, record.Rows},
       {"PDFrows"_param, sizeNumberIsRows ? sizeNumber : record.Columns}});
}

// Replaces the header and trailer of an ISO/IEC 15434 message by the macro 05 or 06, if the
// printer's dialect supports macros.
std::string WithMacro(std::string_view data, int32_t dialect) {
  constexpr size_t kHeader = 7, kTrailer = 2;
  const bool envelope = data.size() > kHeader + kTrailer + 1 && data.ends_with("\036\004") &&
                        IsOneOf(data.substr(0, kHeader), "[)>\03605\035", "[)>\03606\035");
  if (!envelope || !IsOneOf(dialect, 2, 3, 23)) return std::string(data);
  const std::string format(data.substr(5, 1));
  return (dialect == 23 ? "\\<DMX_MCR0" + format + ">" : "~" + format)
      .append(data.substr(kHeader, data.size() - kHeader - kTrailer));
}

std::string PrepareData(const BarcodeElement& element, std::string_view data) {
  constexpr std::string_view kTilde = "\\7E";
  if (element.IsReference(data)) return std::string(data);
  const int32_t dialect = element.Pdev.Param("BarEnabled"_param);
  std::string escaped = element.Escaped(WithMacro(data, dialect), element.Type);
  // The escaping has mistaken a tilde in the data for the start of a macro.
  if (dialect == 3 && IsOneOf(data.substr(0, 2), "~5", "~6") &&
      IsOneOf(escaped.substr(0, 4), "\\7E5", "\\7E6"))
    escaped.insert(0, kTilde);
  element.ReplacePlaceholders(escaped);
  return escaped;
}

}  // namespace

bool EmitDataMatrixBarcode(const BarcodeElement& element, const ModelBarcode& definition) {
  constexpr int32_t kTakesFieldDefinitions = 226;
  if (!element.HasForm<DataMatrixRecord>()) return false;
  DriverPdev& pdev = element.Pdev;
  const auto record = element.Record.Get<DataMatrixRecord>(0);
  std::string_view given = element.DataOf(record);
  TakeCounter(pdev, given);

  const int32_t rotation = element.RotationOnPrinter(record.Rotation);
  if (!element.Begin(rotation, element.Anchor(rotation))) return true;
  SetShapeParams(element, record, definition);
  std::string data = PrepareData(element, given);
  if (pdev.ElementKind == kTimeField) element.AddFlags(kTimeInBarcode);
  if (pdev.ElementKind == kDateField) element.AddFlags(kDateInBarcode);
  if (Variable* variable = ElementVariable(pdev);
      variable && variable->Definition.Kind == kConcatVariable) {
    element.AddFlags(kBarcodeOfVariables);
    if (pdev.Family() == kTakesFieldDefinitions) data = ExpandConcatenation(pdev, *variable);
  }
  return element.Emit(BarcodeSlots::Matrix, data);
}

}  // namespace thermdrv
