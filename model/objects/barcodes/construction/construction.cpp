#include "model/objects/barcodes/construction/construction.h"

#include "base/one_of.h"
#include "common/date_time/date_time_syntax.h"
#include "model/base/stored_fields.h"
#include "model/document/operations/formula_helper.h"
#include "model/document/parts/document.h"
#include "model/document/settings/layout_properties.h"
#include "model/document/values/value_text.h"
#include "model/document/widgets/date_time.h"
#include "model/objects/barcodes/construction/gs1_dates.h"
#include "model/objects/barcodes/parts/bar_rules.h"

namespace orv {

using namespace Qt::StringLiterals;
using enum TzelBarcodeWizardMode;

namespace {

void Fields(auto& item, auto field) {
  field.Part("DataLink", "TzelDatalink", item.Datalink());
  field("AI", item.AI);
  field("Data", item.Data);
  field("MaxLen", item.MaxLength);
  field("MinLen", item.MinLength);
  field("FixedLen", item.FixedLength);
  field("IsAlpha", item.IsAlpha);
  field("IsNum", item.IsNumeric);
  field("vCardTag", item.vCardTag);
  field("vCardIndexInTag", item.vCardIndexInTag);
  field.Optional("CheckDigit", item.CheckDigit);
}

struct TDateParts {
  bool BeginsWithYear = false;  // whether it begins with a year of two digits
  bool HasMonth = false;
  bool HasDay = false;
};

TDateParts PartsOf(const TzelDateTime& date) {
  using enum TzelDatetimeToken;
  std::vector<TzelDatetimeToken> tokens;
  DocumentOf(date)->GetDateTimeSyntaxParser().ParseDateTimeFormat(
      date.GetFormat(), [&](TzelDatetimeToken token, const QString&) { tokens.push_back(token); });
  const auto hasOneOf = [&](auto... wanted) {
    return std::ranges::any_of(tokens, [=](auto token) { return base::IsOneOf(token, wanted...); });
  };
  return {.BeginsWithYear = !tokens.empty() && tokens.front() == zeldttYY,
          .HasMonth = hasOneOf(zeldttMon, zeldttMonth, zeldttMonth0, zeldttMonth02),
          .HasDay = hasOneOf(zeldttDay, zeldttDay02, zeldttDofY)};
}

// Returns whether the value is that of a database's field, also by way of texts.
bool IsFromRecord(const TzelDatalink& link) {
  const TzelDatalink* source = &link;
  while (source && source->Variable()) {
    auto* const client = dynamic_cast<IzelLinkedClient*>(source->Variable());
    source = client ? client->GetDataLink() : nullptr;
  }
  return source && source->zelDatasource();
}

// For dates that begin with the day or the month, the label's country has priority over the
// computer's locale.
TFormatSettings DateFormatOf(const TZWDeShapeBase* shape) {
  using enum TzelLayoutCountry;
  IzelDocument* const document = shape ? DocumentOf(*shape) : nullptr;
  if (!document) return UserFormat();
  TFormatSettings format = document->LocaleFormatSettings();
  const TzelLayoutCountry country = document->LayoutProperties().LayoutCountry();
  if (country != zellyCountryDefault)
    format.ShortDateFormat = country == zellyCountryUS ? u"M/d/y"_s : u"d/M/y"_s;
  return format;
}

}  // namespace

TzelBCConstructionItem::TzelBCConstructionItem(TzelCustomCollection& collection)
    : TzelCollectionItem(collection) {}

TzelBCConstruction& TzelBCConstructionItem::Construction() const {
  return static_cast<TzelBCConstruction&>(Collection());
}

QString TzelBCConstructionItem::FormatForGS1() const {
  const auto* const date = dynamic_cast<TzelDateTime*>(FDataLink.Variable());
  const QString format =
      date && Construction().WizardMode() == bcwGS1 ? GS1DateFormat(AI) : QString();
  if (format.isEmpty()) return {};
  const TDateParts parts = PartsOf(*date);
  if (parts.BeginsWithYear && IsGS1Date(AI, date->GetText())) return {};
  return parts.HasMonth && !parts.HasDay && format == u"yymmdd" ? u"yymm00"_s : format;
}

QString TzelBCConstructionItem::DateFor(const QString& ai) const {
  return GS1DateOf(ai, IsLinked() ? FDataLink.GetValue() : Data, DateFormatOf(GetShape()),
                   IsFromRecord(FDataLink));
}

bool TzelBCConstructionItem::LacksTime() const {
  const QString day = u"17"_s;
  return Construction().WizardMode() == bcwGS1 &&
         GS1DateFormat(AI).size() > GS1DateFormat(day).size() && !IsGS1Date(AI, GetSourceText()) &&
         !DateFor(day).isEmpty();
}

QString TzelBCConstructionItem::GetSourceText() const {
  if (!IsLinked()) return Data;
  if (const QString format = FormatForGS1(); !format.isEmpty())
    return static_cast<const TzelDateTime*>(FDataLink.Variable())->TextAs(format);
  // A date from a database that the printer reads itself is not converted, because the printer
  // could not do that.
  if (Construction().WizardMode() == bcwGS1 &&
      FDataLink.GetDataBehavior() != TzelDataBehavior::zeldbSQLDatabase) {
    const QString date = DateFor(AI);
    if (!date.isEmpty()) return date;
  }
  return FDataLink.GetText();
}

void TzelBCConstructionItem::OnLinkedSourceDataChange() {
  const TzelBCConstruction& list = Construction();
  if (!list.InUpdate() && list.OnItemValueChange) list.OnItemValueChange(*this);
}

QString TzelBCConstructionItem::GetAIGS1Formatted() const {
  return u'(' + AI + u')';
}

QString TzelBCConstructionItem::GetDisplayAI(bool withoutSpace) const {
  // No barcode can contain more characters.
  constexpr int kLongest = 10000;
  const TzelBarcodeWizardMode mode = Construction().WizardMode();
  QString value = GetSourceText();
  // Databases pad their fields with blanks.
  if (IsLinked() && (mode == bcwGS1 || mode == bcwFact)) value = TrimmedData(value);
  if (CheckDigit == u"MOD10") value += QString::number(TzelFormulaHelper::Mod10(value));
  if (FixedLength) value = value.rightJustified(std::clamp(MaxLength, 0, kLongest), u'0', true);

  const QString tag = mode == bcwGS1 ? GetAIGS1Formatted() : AI;
  if (!withoutSpace) return tag + u' ' + value;
  return mode == bcwvCard ? value : tag + value;
}

void TzelBCConstructionItem::Assign(const TzelBCConstructionItem& source) {
  TConstructionItemValues::operator=(source);
  FDataLink.Assign(source.FDataLink);
}

void TzelBCConstructionItem::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  Fields(*this, xml::TReader{node});
  if (AI.size() == 1 && Construction().WizardMode() == bcwGS1) AI.prepend(u'0');
}

void TzelBCConstructionItem::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  Fields(*this, xml::TWriter{node});
}

const TPropertyTable& TzelBCConstructionItem::Published() const {
  static constexpr TPropertyTable kTable{"TzelBCConstructionItem", {}};
  return kTable;
}

TzelBCConstructionItem* TzelBCConstruction::ItemByAI(const QString& ai) const {
  for (TzelBCConstructionItem& item : All()) {
    if (item.AI == ai) return &item;
  }
  return nullptr;
}

QString TzelBCConstruction::GetCompleteResult() const {
  if (FWizardMode == bcwGS1) return GetCompleteResultAsStandard();
  return FWizardMode == bcwFact ? GetCompleteResultAsFact() : GetCompleteResultAsQR();
}

QString TzelBCConstruction::GetCompleteResultAsStandard() const {
  return HasResult() ? GetCompleteResultInSList(true).join(QString()) : QString();
}

QString TzelBCConstruction::GetCompleteResultAsFact() const {
  if (!HasResult()) return {};
  return u"[)>[U:RS]06[U:GS]"_s + GetCompleteResultInSList(true).join(u"[U:GS]") +
         u"[U:RS][U:EOT]"_s;
}

QStringList TzelBCConstruction::GetCompleteResultInSList(bool withoutSpace) const {
  QStringList lines;
  for (const TzelBCConstructionItem& item : All()) lines += item.GetDisplayAI(withoutSpace);
  return lines;
}

void TzelBCConstruction::CheckForDependencies() {
  const TPartNotifyLock lock(*this);
  const TPartUpdate update(*this);
  for (TzelBCConstructionItem& item : All()) item.CheckForDependencies();
}

void TzelBCConstruction::ClearAllLinks() {
  for (TzelBCConstructionItem& item : All()) item.Datalink().ClearLink();
}

void TzelBCConstruction::Assign(const TzelBCConstruction& source) {
  FWizardMode = source.FWizardMode;
  TzelCollection::Assign(source);
}

void TzelBCConstruction::LoadFromXML(pugi::xml_node node) {
  FWizardMode = xml::ReadOrdinal(node, "BarcodeMode", FWizardMode, bcwWifi);
  TzelCollection::LoadFromXML(node);
}

void TzelBCConstruction::SaveToXML(pugi::xml_node node) const {
  xml::Write(node, "BarcodeMode", FWizardMode);
  TzelCollection::SaveToXML(node);
}

}  // namespace orv
