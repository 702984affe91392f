#include "model/objects/barcodes/object/data_check.h"

#include "base/one_of.h"
#include "common/text/check_digits.h"
#include "common/text/escapes.h"
#include "common/text/text_utils.h"
#include "common/text/translate.h"
#include "drawing/containers/shape_tree.h"
#include "model/base/errors.h"
#include "model/document/objects_db.h"
#include "model/document/operations/formula_helper.h"
#include "model/objects/barcodes/construction/gs1_dates.h"
#include "model/objects/barcodes/object/barcode.h"
#include "model/objects/barcodes/parts/bar_rules.h"
#include "model/objects/barcodes/parts/sscc.h"

namespace orv {

using namespace Qt::StringLiterals;
using enum TzelBarcodeType;

namespace {

constexpr int kAnyLength = std::numeric_limits<int>::max();
constexpr int kGtinDigits = 14;
constexpr int kSSCCDigits = 18;

// Returns the maximum number of digits in the barcode, including its check digit. The encoders drop
// further digits, which results in the number of another article.
int MostDigits(const TzelBarcode& barcode) {
  switch (barcode.GetBarcodeType()) {
    case bcBarcode_Add_On2:
      return 2;
    case bcBarcode_Add_On5:
      return 5;
    case bcBarcode_EAN_8:
    case bcBarcode_JAN_8:
    case bcBarcode_PZN:
    case bcBarcode_UPC_E:
      return 8;
    case bcBarcode_UPC_A:
    case bcBarcode_UPC_E0:
      return 12;
    case bcBarcode_EAN_13:
    case bcBarcode_JAN_13:
      return 13;
    case bcBarcode_ITF14:
    case bcBarcode_SCC14:
      return barcode.BarcodePart().Settings().AdditionalCheckDigit ? 14 : kAnyLength;
    case bcBarcode_DBP:
      return 14;
    default:
      return kAnyLength;
  }
}

// Returns whether a scanner reads a Codabar only in part, because a letter from A to D ends it.
bool EndsEarly(const QString& codabar) {
  const QString inner = codabar.sliced(1).chopped(1).toUpper();
  return std::ranges::any_of(inner, [](QChar c) { return c >= u'A' && c <= u'D'; });
}

// Returns whether the number is cut, and gets its check digit, before prefix and suffix are added.
bool IsCutAlone(const TzelBarcode& barcode) {
  return base::IsOneOf(barcode.GetBarcodeType(), bcBarcode_ITF14, bcBarcode_SCC14, bcBarcode_PZN);
}

// Returns the digits that the prefix adds to the number.
QString DigitsInFront(const TzelBarcode& barcode) {
  if (IsCutAlone(barcode)) return {};
  QString prefix = TzelUtils::ParseForUnicodeChars(barcode.GetPrefix());
  if (barcode.GetBarcodeType() == bcBarcode_EAN_18) prefix.remove(u"(00)"_s);
  return TzelUtils::OnlyDigits(prefix);
}

bool Holds(const TzelBarcode& barcode, const QString& data) {
  if (barcode.BarcodePart().Bitmap().IsEmpty()) return false;
  const QString whole =
      TzelUtils::ParseForUnicodeChars(barcode.GetPrefix() + data + barcode.GetSuffix());
  if (barcode.GetBarcodeType() == bcBarcode_Codabar) return whole.size() < 2 || !EndsEarly(whole);
  const qsizetype most = MostDigits(barcode);
  if (most == kAnyLength) return true;
  const QString digits = TzelUtils::OnlyDigits(data);
  return !digits.isEmpty() &&
         (IsCutAlone(barcode) ? digits : TzelUtils::OnlyDigits(whole)).size() <= most;
}

// Returns whether a number of this length includes its check digit.
bool IsComplete(const TzelBarcode& barcode, qsizetype digits) {
  constexpr int kIdentcodeDigits = 12;  // the same kind of barcode also holds the longer Leitcode
  return digits == MostDigits(barcode) ||
         (barcode.GetBarcodeType() == bcBarcode_DBP && digits == kIdentcodeDigits);
}

// Returns whether the value can be encoded unchanged. Longer values are cut, shorter ones are
// filled with zeros, and a parenthesis would begin a new GS1 element.
bool FitsElement(const TzelBCConstructionItem& item, bool isGS1) {
  const QString value = TrimmedData(item.GetSourceText());
  if (value.isEmpty()) return !isGS1 && !item.FixedLength;
  if (isGS1 && value.contains(u'(')) return false;
  if (isGS1 && !GS1DateFormat(item.AI).isEmpty() && !IsGS1Date(item.AI, value)) return false;
  if (!item.FixedLength || value.size() < item.MaxLength) return true;
  if (value.size() > item.MaxLength) return false;
  // The value already has its full length, so the calculated check digit would be cut off. The
  // value must end with the correct one.
  return item.CheckDigit.isEmpty() ||
         value.back() == QChar(u'0' + TzelFormulaHelper::Mod10(value.chopped(1)));
}

QString MisfitOfItems(TzelBarcode& barcode) {
  const TzelBCConstruction& items = barcode.GetBCConstruction();
  const bool isGS1 = items.WizardMode() == TzelBarcodeWizardMode::bcwGS1;
  const bool hasElements = isGS1 || items.WizardMode() == TzelBarcodeWizardMode::bcwFact;
  for (const TzelBCConstructionItem& item : items.All()) {
    const QString data = item.GetAIGS1Formatted() + u' ' + item.GetSourceText();
    if (item.LacksTime()) return Tr("%1, without a time").arg(data);
    if (hasElements && item.IsLinked() && !FitsElement(item, isGS1)) return data;
  }
  return barcode.BarcodePart().Bitmap().IsEmpty() ? barcode.GetText() : QString();
}

// How many digits a number has once the barcode has filled it up. 0 for symbologies that take
// shorter numbers as they are, or have no check digit.
int FilledLength(const TzelBarcode& barcode) {
  switch (barcode.GetBarcodeType()) {
    case bcBarcode_EAN_8:
    case bcBarcode_JAN_8:
    case bcBarcode_EAN_13:
    case bcBarcode_JAN_13:
    case bcBarcode_UPC_A:
    case bcBarcode_PZN:
      return MostDigits(barcode);
    case bcBarcode_ITF14:
    case bcBarcode_SCC14:
      return barcode.BarcodePart().Settings().AdditionalCheckDigit ? kGtinDigits : 0;
    case bcBarcode_RSS14:
    case bcBarcode_RSS14_Limited:
      return kGtinDigits;
    case bcBarcode_EAN_18:
      return EncodedSSCC(barcode).isEmpty() ? 0 : kSSCCDigits;
    default:
      return 0;
  }
}

bool EndsWithCheckDigit(TzelBarcodeType type, const QString& number) {
  if (number.size() < 2 || TzelUtils::OnlyDigits(number) != number) return false;
  const QString digits = number.chopped(1);
  constexpr qsizetype kPznDigits = 7;  // before the check digit
  const int check = type == bcBarcode_PZN
                        ? TzelUtils::Modulo11(digits.rightJustified(kPznDigits, u'0'))
                        : TzelFormulaHelper::Mod10(digits);
  return check < 10 && number.back() == QChar(u'0' + check);
}

void CheckMembers(const TZWDeShapeBase& container) {
  for (const ShapePtr& shape : MembersOf(container)) {
    auto* const barcode = dynamic_cast<TzelBarcode*>(shape.get());
    if (barcode && barcode->Visible() && !barcode->GetInvisible()) CheckLinkedData(*barcode);
    CheckMembers(*shape);
  }
}

}  // namespace

QString GivenData(const TzelBarcode& barcode) {
  return TrimmedData(barcode.HasDataItems() ? barcode.GetText() : barcode.GetSourceText());
}

int DataDigits(const TzelBarcode& barcode) {
  const int most = MostDigits(barcode);
  switch (barcode.GetBarcodeType()) {
    case bcBarcode_Add_On2:
    case bcBarcode_Add_On5:
      return most;
    case bcBarcode_RSS14:
    case bcBarcode_RSS14_Limited:
      return kGtinDigits - 1;
    case bcBarcode_DBP:
      return 0;
    default:
      return most == kAnyLength ? 0 : most - 1;
  }
}

QString EncodedSSCC(const TzelBarcode& barcode) {
  const TzelBarcodePart& bars = barcode.BarcodePart();
  const bool isSSCC = barcode.GetBarcodeType() == bcBarcode_EAN_18 &&
                      !ElementOfSSCC(bars.GetCompleteTextTrimmed()).isEmpty();
  return isSSCC ? bars.Result().HumanReadLine : QString();
}

QString CorrectedNumber(const TzelBarcode& barcode) {
  QString typed = GivenData(barcode);
  QString held = barcode.BarcodePart().Result().HumanReadLine;
  if (const QString sscc = EncodedSSCC(barcode); !sscc.isEmpty())
    return sscc == ElementOfSSCC(barcode.BarcodePart().GetCompleteTextTrimmed()) ? QString() : sscc;
  QString prefix;
  QString suffix;
  if (base::IsOneOf(barcode.GetBarcodeType(), bcBarcode_EAN_128, bcBarcode_EAN_18)) {
    prefix = TzelUtils::ParseForUnicodeChars(barcode.GetPrefix());
    suffix = TzelUtils::ParseForUnicodeChars(barcode.GetSuffix());
    typed = prefix + typed + suffix;
  } else {
    prefix = DigitsInFront(barcode);
    typed = prefix + TzelUtils::OnlyDigits(typed);
    if (!IsComplete(barcode, typed.size())) return {};
    // The outer digits in the readable line of a UPC can be special small characters.
    held = TzelUtils::OnlyDigits(held.normalized(QString::NormalizationForm_KC));
    // The readable line omits zeros, but its last digit is the check digit.
    if (barcode.GetBarcodeType() == bcBarcode_UPC_E0 && !held.isEmpty())
      held = typed.chopped(1) + held.back();
  }
  if (held.size() != typed.size()) return {};
  const auto number = [&](const QString& whole) {
    return whole.sliced(prefix.size()).chopped(suffix.size());
  };
  return number(held) == number(typed) ? QString() : number(held);
}

QString EANTakenForGtin(TzelBarcode& barcode) {
  constexpr int kEANDigits = 13;
  for (const TFilledNumber& number : FilledNumbers(barcode))
    if (number.Digits == kGtinDigits && number.Text.size() == kEANDigits &&
        number.LooksShortened(number.Text))
      return number.Text;
  return {};
}

bool TFilledNumber::LooksShortened(const QString& text) const {
  return text.size() < Digits && EndsWithCheckDigit(Symbology, text);
}

bool TFilledNumber::IsFull(const QString& text) const {
  return text.size() == Digits && EndsWithCheckDigit(Symbology, text);
}

std::vector<TFilledNumber> FilledNumbers(TzelBarcode& barcode) {
  const TzelBarcodeType symbology = barcode.GetBarcodeType();
  std::vector<TFilledNumber> numbers;
  if (barcode.HasDataItems()) {
    for (TzelBCConstructionItem& item : barcode.GetBCConstruction().All())
      if (!item.CheckDigit.isEmpty())
        numbers.push_back({&item, symbology, TrimmedData(item.GetSourceText()), item.MaxLength});
  } else if (const int length = FilledLength(barcode)) {
    numbers.push_back(
        {&barcode, symbology, GivenData(barcode), length - DigitsInFront(barcode).size()});
  }
  return numbers;
}

QString MisfitData(TzelBarcode& barcode) {
  if (barcode.HasDataItems()) return MisfitOfItems(barcode);
  const QString data = GivenData(barcode);
  return data.isEmpty() || Holds(barcode, data) ? QString() : data;
}

void CheckLinkedData(TzelBarcode& barcode) {
  if (barcode.GetDataBehavior() == TzelDataBehavior::zeldbNone) return;
  const QString data = MisfitData(barcode);
  if (data.isEmpty()) return;
  throw EzelException(QString::asprintf(gettext("The barcode '%s' cannot hold '%s'. Correct the "
                                                "data, or choose another kind of barcode."),
                                        qUtf8Printable(barcode.Name()), qUtf8Printable(data)));
}

void CheckBarcodes(TzelObjectsDB& label) {
  for (const TZWDeLayer* const layer : label.Layers().All())
    if (layer->Visible() && layer->PrintingAllowed()) CheckMembers(*layer);
}

}  // namespace orv
