#include "plugins/tools/label_import/commands/barcode_options.h"

#include "model/objects/barcodes/symbologies/composite.h"
#include "model/objects/barcodes/symbologies/matrix.h"

namespace orv {
namespace {

constexpr struct {
  QStringView Option;
  QStringView Property;
  bool Value;
} kSwitches[] = {{u"BARS", u"Bars", true},           {u"UPBAR", u"UpBar", true},
                 {u"DOWNBAR", u"DownBar", true},     {u"XHRI", u"XHRI", true},
                 {u"NOCHECK", u"CheckDigit", false}, {u"RECT", u"PrintAsRectangle", true}};

// Returns the position of `value` in `choices`, or 0 if it is not one of these characters.
int OrdinalOf(const QString& value, QStringView choices) {
  return std::max(static_cast<int>(choices.indexOf(value)), 0);
}

void SetCheckDigit(TzelBarcode& barcode, const QString& modulus) {
  const qsizetype method = QStringList{"10", "11", "16", "36", "43"}.indexOf(modulus) + 1;
  if (!SetProperty(barcode, u"ModuloCheckDigit", static_cast<int>(method)))
    SetProperty(barcode, QStringLiteral("AdditionalMod%1CheckDigit").arg(modulus), true);
}

// Sets the level of error correction. Each symbology has its own names for the levels.
void SetErrorLevel(TzelBarcode& barcode, const QString& level) {
  if (auto* const aztec = dynamic_cast<TzelBC_Aztec*>(&barcode)) {
    aztec->SetErrorLevel(IntegerOf(level, aztec->ErrorLevel()));
  } else if (level.size() != 1) {
    return;
  } else if (auto* const stacked = dynamic_cast<TzelBC_PDF417*>(&barcode)) {
    stacked->SetErrorLevel(static_cast<TzelPDF417ErrorLevel>(OrdinalOf(level, u"012345678")));
  } else {
    SetProperty(barcode, u"ErrorLevel", OrdinalOf(level, u"1234LMQH") % 4);
  }
}

void SetDataBarMode(TzelBarcode& barcode, const QString& option) {
  const qsizetype mode = QStringList{"TRUNCATED", "STACKED", "STACKEDOMNI"}.indexOf(option) + 1;
  if (auto* const basic = dynamic_cast<TzelBC_RSS14*>(&barcode); basic && mode > 0)
    basic->SetMode(static_cast<TzelRSS14Mode>(mode));
  if (auto* const expanded = dynamic_cast<TzelBC_RSS14Expanded*>(&barcode);
      expanded && option == u"STACKED4")
    expanded->SetMode(TzelRSS14ExpandedMode::rssExpandedStacked);
}

// Selects the size with this number of rows and columns. If `columns` is 0, selects the first size
// with these rows.
void SetMatrixSize(TzelBarcode& barcode, int rows, int columns) {
  for (int i = static_cast<int>(std::size(kDMSizeNames)) - 1; i > 0; --i) {
    const TMatrixSize size = SizeOf(static_cast<TzelDMSizes>(i));
    if (size.Rows == rows && (columns == 0 || size.Cols == columns))
      SetProperty(barcode, u"Size", i);
  }
}

}  // namespace

bool SetProperty(TzelBarcode& barcode, QStringView name, const QVariant& value) {
  const TPublishedProperty* const property = barcode.Published().Find(name);
  if (!property || !property->Set) return false;
  property->Set(barcode, value);
  return true;
}

void SetUpVerifier(TConversion& conversion, const TCommandLine& line, TZWDeShapeBase& shape,
                   TzelVerifierMode mode, const QString& settings) {
  TzelBCVerifier& verifier = conversion.Label.GetBCVerifier();
  verifier.SetMode(mode);
  verifier.SetDistance(static_cast<float>(line.Length(settings.section(u':', 0, 0))));
  verifier.SetReadTimeout(std::max(IntegerOf(settings.section(u':', 1), 0), 0));
  verifier.SetLinkedShape(&shape);
}

void ApplyBarcodeOption(TConversion& conversion, const TCommandLine& line, TzelBarcode& barcode,
                        const QString& option) {
  for (const auto& [word, property, value] : kSwitches)
    if (option == word) SetProperty(barcode, property, value);

  QString rest;
  const auto begins = [&](QStringView word) {
    rest = option.mid(word.size());
    return option.startsWith(word);
  };
  if (option == u"WSArea" || option == u"WS1") {
    barcode.SetWSArea(true);
  } else if (begins(u"GOODBAD")) {
    SetUpVerifier(conversion, line, barcode, TzelVerifierMode::bcvGOODBAD, rest);
  } else if (begins(u"VERIFY")) {
    SetUpVerifier(conversion, line, barcode, TzelVerifierMode::bcvVERIFY, rest);
  } else if (begins(u"MODEL")) {
    if (rest.size() == 1) SetProperty(barcode, u"Model", rest == u"1" ? 0 : 1);
  } else if (begins(u"MODE") || begins(u"mode")) {
    if (rest.size() == 1) SetProperty(barcode, u"MaxicodeMode", OrdinalOf(rest, u"2346"));
  } else if (begins(u"MOD")) {
    if (rest.size() == 2) SetCheckDigit(barcode, rest);
  } else if (begins(u"EL")) {
    SetErrorLevel(barcode, rest);
  } else if (begins(u"ROWS")) {
    SetMatrixSize(barcode, IntegerOf(rest, 0), 0);
  } else if (begins(u"COLS")) {
    const int columns = IntegerOf(rest, 0);
    if (const auto* const matrix = dynamic_cast<const TzelBC_CustomDataMatrix*>(&barcode))
      SetMatrixSize(barcode, SizeOf(matrix->Size()).Rows, columns);
    else
      SetProperty(barcode, u"DataColumns", std::clamp(columns - 1, 0, 3));
  } else {
    SetDataBarMode(barcode, option);
  }
}

}  // namespace orv
