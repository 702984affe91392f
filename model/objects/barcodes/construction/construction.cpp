#include "model/objects/barcodes/construction/construction.h"

#include <QDateTime>

#include "base/one_of.h"
#include "common/text/text_utils.h"
#include "model/base/stored_fields.h"
#include "model/document/operations/formula_helper.h"
#include "model/document/values/value_text.h"
#include "model/document/widgets/date_time.h"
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

}  // namespace

TzelBCConstructionItem::TzelBCConstructionItem(TzelCustomCollection& collection)
    : TzelCollectionItem(collection) {}

TzelBCConstruction& TzelBCConstructionItem::Construction() const {
  return static_cast<TzelBCConstruction&>(Collection());
}

bool TzelBCConstructionItem::MayBeGS1Date() const {
  return Construction().WizardMode() == bcwGS1 && FixedLength && MaxLength == kGS1DateFormat.size();
}

TzelDateTime* TzelBCConstructionItem::DateForGS1() const {
  auto* const date = dynamic_cast<TzelDateTime*>(FDataLink.Variable());
  if (!date || !MayBeGS1Date()) return nullptr;
  const QString text = date->GetText();
  const bool hasDigits = text.size() == MaxLength && TzelUtils::OnlyDigits(text) == text;
  return hasDigits ? nullptr : date;
}

QString TzelBCConstructionItem::GetSourceText() const {
  if (!IsLinked()) return Data;
  if (const TzelDateTime* const date = DateForGS1()) return date->TextAs(kGS1DateFormat.toString());
  // A printer that reads the database itself would not convert it.
  if (MayBeGS1Date() && FDataLink.GetDataBehavior() != TzelDataBehavior::zeldbSQLDatabase) {
    // Text files and prompts have their dates as texts.
    const QVariant value = FDataLink.GetValue();
    const bool isText = value.typeId() == QMetaType::QString;
    const QVariant date = isText ? ValueOf(value.toString(), QMetaType::fromType<QDate>()) : value;
    if (base::IsOneOf(date.typeId(), QMetaType::QDate, QMetaType::QDateTime) && !date.isNull())
      return date.toDate().toString(u"yyMMdd"_s);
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
  // More than any symbol holds.
  constexpr int kLongest = 10000;
  const TzelBarcodeWizardMode mode = Construction().WizardMode();
  QString value = GetSourceText();
  // Databases fill up their fields with blanks.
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
