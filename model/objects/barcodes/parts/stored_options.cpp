#include "model/objects/barcodes/parts/stored_options.h"

#include <algorithm>

#include "model/base/stored_fields.h"

namespace orv {
namespace {

using S = TBarSettings;

// An option with its own XML element. If the element is missing, the setting stays as it is.
template <auto Field>
constexpr TStoredOption Option(const char* name) {
  return {name,
          [](const S& s, pugi::xml_node node, const char* key) { xml::Write(node, key, s.*Field); },
          [](S& s, pugi::xml_node node, const char* key) { xml::TReader{node}(key, s.*Field); },
          [](S& to, const S& from) { to.*Field = from.*Field; }};
}

template <auto Field, auto Missing, auto Last>
constexpr TStoredOption Choice(const char* name) {
  return {name,
          [](const S& s, pugi::xml_node node, const char* key) { xml::Write(node, key, s.*Field); },
          [](S& s, pugi::xml_node node, const char* key) {
            s.*Field = xml::ReadOrdinal(node, key, Missing, Last);
          },
          [](S& to, const S& from) { to.*Field = from.*Field; }};
}

template <auto Field>
constexpr TStoredOption Shared(const char* name) {
  TStoredOption option = Option<Field>(name);
  option.Copy = nullptr;
  return option;
}

constexpr auto kNarrow = Shared<&S::NarrowElement>("NarrowElement");
constexpr auto kRatio = Shared<&S::Ratio>("Ratio");
constexpr auto kUp = Shared<&S::UpBar>("UpBar");
constexpr auto kDown = Shared<&S::DownBar>("DownBar");
// Two symbologies draw this bar although older files never store it for them, so it is written only
// when it is set.
constexpr TStoredOption kDownIfSet{"DownBar",
                                   [](const S& s, pugi::xml_node node, const char* key) {
                                     xml::TWriter{node}.Optional(key, s.DownBar);
                                   },
                                   kDown.Load, nullptr};
constexpr auto kCheck = Option<&S::AdditionalCheckDigit>("MOD");
// Despite its name, 1 means that the check digit is calculated.
constexpr auto kPriceCheck = Option<&S::CheckDigit>("NOCHECK");
constexpr auto kXHRI = Option<&S::XHRI>("XHRI");
constexpr auto kFull = Option<&S::FullASCII>("FULL");
constexpr auto kModulo =
    Choice<&S::ModuloCheckDigit, TzelModuloCheckDigit::modMOD_NONE, TzelModuloCheckDigit::modMOD43>(
        "MOD");
constexpr auto kSubset = Choice<&S::Code128Subset, TzelCode128CodeSubset::c128sCodeAuto,
                                TzelCode128CodeSubset::c128sCodeAuto>("Code128subset");
constexpr auto kStandardSize = Choice<&S::StandardCodeSize, TzelStandardCodeSize::scsCustomSize,
                                      TzelStandardCodeSize::scsCustomSize>("SC");

constexpr TStoredOption kDot = [] {
  TStoredOption option = Option<&S::DotSize>("DotSize");
  option.Load = [](S& s, pugi::xml_node node, const char* key) {
    s.DotSize = xml::ReadReal(node, node.child("BarDotSize") ? "BarDotSize" : key, s.DotSize);
  };
  return option;
}();
// The element of the bounds has the same name, and only the first element with a name is read. So
// the flag is stored as the text of that element.
constexpr TStoredOption kRectangle = [] {
  TStoredOption option = Option<&S::PrintAsRectangle>("Rect");
  option.Save = [](const S& s, pugi::xml_node node, const char* key) {
    const pugi::xml_node element = node.child(key) ? node.child(key) : node.append_child(key);
    element.text().set(s.PrintAsRectangle ? "1" : "0");
  };
  return option;
}();
constexpr auto kMatrixSize =
    Choice<&S::MatrixSize, TzelDMSizes::zeldmSizeAuto, TzelDMSizes::zeldmSize16x48>("Size");
constexpr auto kAztecLevel = Option<&S::AztecErrorLevel>("ErrorLevelNumber");
constexpr auto kQRLevel =
    Choice<&S::QRErrorLevel, TzelQRCodeErrorLevel::bcQRERLL, TzelQRCodeErrorLevel::bcQRERLH>(
        "ErrorLevelType");
constexpr auto kQRModel =
    Choice<&S::QRModel, TzelQRCodeModel::bcMODEL1, TzelQRCodeModel::bcMODEL2>("MODEL");
constexpr auto kUTF8 = Option<&S::UTF8Header>("UTF8Header");
constexpr auto kMaxicodeMode =
    Choice<&S::MaxicodeMode, TzelMaxicodeMode::bcMODE3, TzelMaxicodeMode::bcMODE6>("MODE");
constexpr auto kModuleWidth = Option<&S::ModuleWidth>("ModWidth");
constexpr auto kModuleHeight = Option<&S::ModuleHeight>("ModHeight");
constexpr auto kPDFLevel =
    Choice<&S::PDF417ErrorLevel, TzelPDF417ErrorLevel::bcPDFERL2, TzelPDF417ErrorLevel::bcPDFERL8>(
        "ErrorLevelNumber");
constexpr auto kColumns =
    Choice<&S::DataColumns, TzelMicroPDF417Cols::bcCOLS1, TzelMicroPDF417Cols::bcCOLS4>("COLS");

constexpr auto kComposite = Option<&S::CompositeData>("barRSS14CompositeData");
constexpr auto kDotHeight = Option<&S::DotHeight>("DotHeight");
constexpr auto kRSS14Mode =
    Choice<&S::RSS14Mode, TzelRSS14Mode::rssStandard, TzelRSS14Mode::rssStackedOmni>(
        "barRSS14Mode");
constexpr auto kExpandedMode =
    Choice<&S::ExpandedMode, TzelRSS14ExpandedMode::rssExpanded,
           TzelRSS14ExpandedMode::rssExpandedStacked>("barRSS14ExpandedMode");

void CommonFields(auto& settings, auto field) {
  field.Optional("Prefix", settings.Prefix);
  field.Optional("Suffix", settings.Suffix);
  field("WSarea", settings.WSarea);
  field("Inverted", settings.Inverted);
  field("Border", settings.Border);
  field("BCDrawTransp", settings.DrawTransparent);
}

}  // namespace

const TStoredBars& StoredBarsOf(TzelBarcodeType type) {
  using enum TzelBarcodeType;
  // clang-format off
  static const TStoredBars kBars[kBarcodeTypeCount] = {
    {"TzelBarcodePart_2of5Interleaved", bcBarcode_Interleaved2of5, {&kNarrow, &kRatio, &kDown, &kUp, &kCheck}},
    {"TzelBarcodePart_AddOn2",          bcBarcode_Add_On2,         {&kNarrow, &kDown, &kUp, &kStandardSize}},
    {"TzelBarcodePart_AddOn5",          bcBarcode_Add_On5,         {&kNarrow, &kDown, &kUp, &kStandardSize}},
    {"TzelBarcodePart_Aztec",           bcBarcode_Aztec,           {&kDot, &kAztecLevel}},
    {"TzelBarcodePart_Codabar",         bcBarcode_Codabar,         {&kNarrow, &kRatio, &kDown, &kUp, &kCheck}},
    {"TzelBarcodePart_Code39",          bcBarcode_Code39,          {&kNarrow, &kRatio, &kDown, &kUp, &kXHRI, &kCheck, &kFull}},
    {"TzelBarcodePart_Code93",          bcBarcode_Code93,          {&kNarrow, &kDown, &kUp, &kXHRI}},
    {"TzelBarcodePart_Code128",         bcBarcode_Code128,         {&kNarrow, &kSubset, &kDown, &kUp, &kModulo}},
    {"TzelBarcodePart_CodablockF",      bcBarcode_CodablockF,      {&kNarrow, &kRatio}},
    {"TzelBarcodePart_DataMatrix",      bcBarcode_DataMatrix,      {&kDot, &kRectangle, &kMatrixSize}},
    {"TzelBarcodePart_DBP",             bcBarcode_DBP,             {&kNarrow, &kRatio, &kDown, &kUp}},
    {"TzelBarcodePart_EAN_8",           bcBarcode_EAN_13,          {&kNarrow, &kUp, &kStandardSize}},
    {"TzelBarcodePart_EAN_13",          bcBarcode_EAN_13,          {&kNarrow, &kUp, &kStandardSize, &kPriceCheck}},
    {"TzelBarcodePart_EAN_128",         bcBarcode_Code128,         {&kNarrow, &kSubset, &kDown, &kUp, &kModulo}},
    {"TzelBarcodePart_EAN_18",          bcBarcode_EAN_13,          {&kNarrow, &kUp, &kStandardSize, &kDownIfSet}},
    {"TzelBarcodePart_FIM",             bcBarcode_FIM,             {}},
    {"TzelBarcodePart_HIBC",            bcBarcode_HIBC,            {&kNarrow, &kRatio, &kDown, &kUp, &kCheck}},
    {"TzelBarcodePart_ITF14",           bcBarcode_ITF14,           {&kNarrow, &kDown, &kUp, &kCheck, &kRatio}},
    {"TzelBarcodePart_JAN_8",           bcBarcode_EAN_13,          {&kNarrow, &kUp, &kStandardSize}},
    {"TzelBarcodePart_JAN_13",          bcBarcode_EAN_13,          {&kNarrow, &kUp, &kStandardSize, &kPriceCheck}},
    {"TzelBarcodePart_Maxicode",        bcBarcode_Maxicode,        {&kDot, &kMaxicodeMode}},
    {"TzelBarcodePart_MicroPDF417",     bcBarcode_PDF417,          {&kDot, &kModuleWidth, &kModuleHeight, &kColumns}},
    {"TzelBarcodePart_MSI",             bcBarcode_MSI,             {&kNarrow, &kRatio, &kDown, &kUp, &kModulo}},
    {"TzelBarcodePart_PDF417",          bcBarcode_PDF417,          {&kDot, &kModuleWidth, &kModuleHeight, &kPDFLevel}},
    {"TzelBarcodePart_Plessey",         bcBarcode_Plessey,         {&kNarrow, &kRatio, &kDown, &kUp}},
    {"TzelBarcodePart_Postnet",         bcBarcode_Postnet,         {}},
    {"TzelBarcodePart_PZN",             bcBarcode_PZN,             {&kNarrow, &kRatio, &kXHRI, &kDown, &kUp}},
    {"TzelBarcodePart_QR",              bcBarcode_QR,              {&kDot, &kQRLevel, &kQRModel, &kUTF8}},
    {"TzelBarcodePart_RSS14",           bcBarcode_RSS14,           {&kNarrow, &kComposite, &kDotHeight, &kRSS14Mode}},
    {"TzelBarcodePart_RSS14_Limited",   bcBarcode_RSS14,           {&kNarrow, &kComposite, &kDotHeight}},
    {"TzelBarcodePart_RSS14_Expanded",  bcBarcode_RSS14,           {&kNarrow, &kComposite, &kDotHeight, &kExpandedMode}},
    {"TzelBarcodePart_SCC14",           bcBarcode_SCC14,           {&kNarrow, &kUp, &kCheck, &kRatio, &kDownIfSet}},
    {"TzelBarcodePart_UPCA",            bcBarcode_UPC_A,           {&kNarrow, &kUp, &kXHRI, &kPriceCheck}},
    {"TzelBarcodePart_UPCE",            bcBarcode_UPC_A,           {&kNarrow, &kUp, &kXHRI}},
    {"TzelBarcodePart_UPCE0",           bcBarcode_UPC_A,           {&kNarrow, &kUp, &kXHRI}},
    {"TzelBarcodePart_EAN_Datamatrix",  bcBarcode_DataMatrix,      {&kDot, &kRectangle, &kMatrixSize}}};
  // clang-format on
  return kBars[static_cast<size_t>(type)];
}

bool HasRatio(TzelBarcodeType type) {
  // The ratio of a Codablock is that of the whole symbol, not that of its bars.
  return type != TzelBarcodeType::bcBarcode_CodablockF &&
         std::ranges::count(StoredBarsOf(type).Options, &kRatio) > 0;
}

void SaveBarSettings(TzelBarcodeType type, const TBarSettings& settings, pugi::xml_node node) {
  CommonFields(settings, xml::TWriter{node});
  for (const TStoredOption* const option : StoredBarsOf(type).Options)
    option->Save(settings, node, option->Name);
}

void LoadBarSettings(TzelBarcodeType type, TBarSettings& settings, pugi::xml_node node) {
  CommonFields(settings, xml::TReader{node});
  for (const TStoredOption* const option : StoredBarsOf(type).Options)
    option->Load(settings, node, option->Name);
}

}  // namespace orv
