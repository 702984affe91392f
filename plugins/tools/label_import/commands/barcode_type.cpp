#include "plugins/tools/label_import/commands/barcode_type.h"

namespace orv {
namespace {

using enum TzelBarcodeType;

constexpr int kMostOptions = 12;
constexpr char kFullASCIIWord[] = "CODE39FULL";

constexpr std::pair<const char*, TzelBarcodeType> kOtherNames[] = {
    {"UCC128", bcBarcode_EAN_128}, {"GS1128", bcBarcode_EAN_128},
    {"NVE", bcBarcode_EAN_18},     {"SSCC18", bcBarcode_EAN_18},
    {"GS1OMNI", bcBarcode_RSS14},  {kFullASCIIWord, bcBarcode_Code39},
    {"A", bcBarcode_Code39},       {"B", bcBarcode_UPC_A},
    {"C", bcBarcode_UPC_E0},       {"D", bcBarcode_Interleaved2of5},
    {"E", bcBarcode_Code128},      {"F", bcBarcode_EAN_13},
    {"G", bcBarcode_EAN_8},        {"H", bcBarcode_HIBC},
    {"I", bcBarcode_Codabar},      {"K", bcBarcode_MSI},
    {"M", bcBarcode_Add_On2},      {"N", bcBarcode_Add_On5},
    {"O", bcBarcode_Code93},       {"P", bcBarcode_Postnet},
    {"Q", bcBarcode_EAN_128},      {"U", bcBarcode_Maxicode},
    {"W", bcBarcode_DataMatrix},   {"X", bcBarcode_Plessey},
    {"Y", bcBarcode_UPC_E},        {"Z", bcBarcode_PDF417}};

// Returns the symbology with this keyword. If several have the same one, the general symbology is
// the first.
std::optional<TzelBarcodeType> TypeOf(const QString& capitals) {
  for (int i = 0; i < kBarcodeTypeCount; ++i) {
    const auto type = static_cast<TzelBarcodeType>(i);
    if (capitals == QLatin1String(FactsOf(type).Keyword)) return type;
  }
  for (const auto& [name, type] : kOtherNames)
    if (capitals == QLatin1String(name)) return type;
  return std::nullopt;
}

}  // namespace

std::optional<TBarcodeKind> ResolveBarcodeType(const QString& field) {
  const QStringList parts = field.split(u'+');
  const QString name = parts.front().trimmed().remove(u' ').remove(u'-');
  const QString capitals = name.toUpper();
  const std::optional<TzelBarcodeType> type = TypeOf(capitals);
  if (!type) return std::nullopt;
  const bool isFullASCII = capitals == QLatin1String(kFullASCIIWord);
  return TBarcodeKind{*type, name == capitals, isFullASCII, parts.mid(1, kMostOptions)};
}

}  // namespace orv
