#include "model/document/masks/mask.h"

#include "model/base/stored_fields.h"
#include "model/document/parts/recorded.h"
#include "model/document/values/decimal.h"
#include "model/document/values/edit_mask.h"
#include "model/document/values/value_text.h"

namespace orv {

using namespace Qt::StringLiterals;

namespace {

int DigitCount(int value) {
  return std::clamp(value, 0, TzelMask::kMostDigits);
}

// Returns whether the text consists of letters and digits, such as the "1E2" of a hexadecimal
// counter. A real number with an exponent also has a point or a minus sign.
bool IsCode(const QString& text) {
  const QString code = text.trimmed();
  return std::ranges::all_of(code, [](QChar character) { return character.isLetterOrNumber(); });
}

}  // namespace

QString TzelMask::DigitsMask() const {
  if (!HasNumberFormat()) return {};
  QString mask = ToLower() ? u"!<"_s : ToUpper() ? u"!>"_s : u"!"_s;
  if (Digits() > 0) mask += u'#' + QString(Digits() - 1, u'9');
  if (DigitsAfterComma() > 0)
    mask += UserFormat().DecimalSeparator + QString(DigitsAfterComma(), u'9');
  return mask;
}

QString TzelMask::GetMask() const {
  return FValues.Mask.isEmpty() ? DigitsMask() : FValues.Mask;
}

QString TzelMask::CompleteMask() const {
  QString mask = GetMask();
  if (mask.isEmpty()) return {};
  if (!FValues.Mask.isEmpty() && LeadingOptionalChar()) mask.prepend(u'!');
  return mask + (IncludeMaskChars() ? u";1;"_s : u";0;"_s) + MissingChar();
}

std::optional<QString> TzelMask::FormatNumber(const QString& value) const {
  std::optional<TDecimal> number = TDecimal::Parse(QString(value).replace(u',', u'.').trimmed());
  // This also accepts numbers with thousands separators, such as "1.234,50".
  if (const auto real = number || IsCode(value) ? std::nullopt : RealOf(value))
    number = TDecimal::FromReal(*real);
  if (!number) return std::nullopt;
  using enum TDecimal::TRounding;
  return number->Rounded(DigitsAfterComma(), DigitsAfterComma() > 0 ? Down : HalfAwayFromZero)
      .Text(Digits(), DigitsAfterComma(), UserFormat().DecimalSeparator);
}

QString TzelMask::FormatText(const QString& value) const {
  const bool keeps =
      HasNumberFormat() && (value.isEmpty() || (DigitsAfterComma() > 0 && !FormatNumber(value)));
  return keeps ? value : FormatMaskText(value);
}

QString TzelMask::FormatMaskText(const QString& value) const {
  if (FValues.Mask.isEmpty() && !HasNumberFormat()) return value;
  QString text = value;
  if (HasNumberFormat()) {
    if (const std::optional<QString> number = FormatNumber(value)) return *number;
    text.replace(u',', u'.').replace(u'.', UserFormat().DecimalSeparator);
  }
  const TEditMask mask(CompleteMask());
  if (IncludeMaskChars()) return mask.PadLiterals(text, MissingChar());
  return MissingChar().isNull() ? text : mask.Format(text, MissingChar());
}

void TzelMask::SetMask(const QString& value) {
  SetRecorded(*this, FValues.Mask, value, "Mask");
}

void TzelMask::SetMissingChar(QChar value) {
  SetRecorded(*this, FValues.MissingChar, value, "MissCh");
}

void TzelMask::SetMissingCharText(const QString& value) {
  SetMissingChar(value.isEmpty() ? QChar() : value.front());
}

void TzelMask::SetLeadingChar(bool value) {
  SetRecorded(*this, FValues.LeadingChar, value, "LeadingChar");
}

void TzelMask::SetIncludeMaskChars(bool value) {
  SetRecorded(*this, FValues.IncludeMaskChars, value, "IncludeMask");
}

void TzelMask::SetDigits(int value) {
  SetRecorded(*this, FValues.Digits, DigitCount(value), "Dig");
}

void TzelMask::SetDigitsAfterComma(int value) {
  SetRecorded(*this, FValues.DigitsAfterComma, DigitCount(value), "CommaDig", [&] {
    if (value > 0) FValues.Mask.clear();
  });
}

void TzelMask::SetToLower(bool value) {
  SetRecorded(*this, FValues.ToLower, value, "ToLower", [&] { FValues.ToUpper &= !value; });
}

void TzelMask::SetToUpper(bool value) {
  SetRecorded(*this, FValues.ToUpper, value, "ToUpper", [&] { FValues.ToLower &= !value; });
}

void TzelMask::SetValues(const TValues& values) {
  if (!SetRecorded(*this, FValues, values, "Mask")) Changed();
}

void TzelMask::Clear() {
  SetValues({});
}

void TzelMask::Assign(const TzelMask& source) {
  SetValues(source.FValues);
}

void TzelMask::DoChanged() {
  if (OnChange) OnChange();
  TzelPersistent::DoChanged();
}

void TzelMask::Fields(auto& values, auto field) {
  field("MissCh", values.MissingChar);
  field("LeadingChar", values.LeadingChar);
  field("IncludeMask", values.IncludeMaskChars);
  field("CommaDig", values.DigitsAfterComma);
  field("Dig", values.Digits);
  field("ToLower", values.ToLower);
  field("ToUpper", values.ToUpper);
}

void TzelMask::LoadFromXML(pugi::xml_node node) {
  TzelPersistent::LoadFromXML(node);
  FValues.Mask = xml::ReadText(node, "Value");
  FValues.MissingChar = TValues().MissingChar;
  Fields(FValues, xml::TReader{node});
  FValues.Digits = DigitCount(Digits());
  FValues.DigitsAfterComma = DigitCount(DigitsAfterComma());
}

void TzelMask::SaveToXML(pugi::xml_node node) const {
  TzelPersistent::SaveToXML(node);
  const xml::TWriter field{node};
  field.Optional("Value", FValues.Mask);
  Fields(FValues, field);
}

const TPropertyTable& TzelMask::Published() const {
  using T = TzelMask;
  static constexpr TPublishedProperty kProperties[] = {
      Publish<&T::GetMask, &T::SetMask>("Mask", "string"),
      Publish<&T::MissingCharText, &T::SetMissingCharText>("MissingChar", "Char"),
      Publish<&T::CompleteMask>("CompleteMask", "string"),
      Publish<&T::Digits, &T::SetDigits>("Digits", "Integer"),
      Publish<&T::DigitsAfterComma, &T::SetDigitsAfterComma>("DigitsAfterComma", "Integer"),
      Publish<&T::GetMaskLength>("MaskLength", "Integer"),
      Publish<&T::ToLower, &T::SetToLower>("ToLower", "Boolean", "", kBooleanNames),
      Publish<&T::ToUpper, &T::SetToUpper>("ToUpper", "Boolean", "", kBooleanNames),
  };
  static constexpr TPropertyTable kTable{"TzelMask", kProperties};
  return kTable;
}

}  // namespace orv
