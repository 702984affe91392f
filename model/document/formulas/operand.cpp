#include "model/document/formulas/operand.h"

#include "model/base/stored_fields.h"
#include "model/document/formulas/construction.h"
#include "model/document/prompts/prompt.h"
#include "model/document/values/value_text.h"

namespace orv {

TzelFormulaConstructionItem& TzelOperandItem::GetFormulaItem() const {
  return static_cast<TzelFormulaConstructionItem&>(*Collection().Owner().Part);
}

bool TzelOperandItem::TakesPlainNumbers() const {
  return GetFormulaItem().Construction().TakesPlainNumbers();
}

bool TzelOperandItem::TakesPreviousResult() const {
  return Index() == GetFormulaItem().PrevArgPosition();
}

void TzelOperandItem::SetConstValue(const QVariant& value) {
  if (value == FConstValue) return;
  FConstValue = value;
  FDataLink.ClearLink();
  Changed();
}

QVariant TzelOperandItem::Value() const {
  if (!IsLinked()) return FConstValue;
  // A date is taken as the link's text, which has the document's date format.
  const QVariant value = FDataLink.GetValue();
  return IsNumberType(value.metaType()) ? value : FDataLink.GetText();
}

QString TzelOperandItem::AsString() const {
  if (TakesPreviousResult()) return ValueText(GetFormulaItem().GetResultFromPreviousItem());
  return IsLinked() ? FDataLink.GetText() : ValueText(FConstValue);
}

int TzelOperandItem::AsInteger() const {
  const auto whole = IsLinked() ? ParseWhole(FDataLink.GetText()) : NearestWholeOf(FConstValue);
  return whole && std::in_range<int>(*whole) ? static_cast<int>(*whole) : 0;
}

double TzelOperandItem::AsFloat() const {
  return RealOf(Value()).value_or(0);
}

bool TzelOperandItem::IsConst() const {
  if (TakesPreviousResult() || FDataLink.GetDataBehavior() == TzelDataBehavior::zeldbSQLDatabase)
    return false;
  const auto* const prompt = dynamic_cast<const TzelPrompt*>(FDataLink.Variable());
  return prompt ? prompt->PromptUse() == TzelPromptUse::zelpuFormular : !FDataLink.Variable();
}

bool TzelOperandItem::IsFloat() const {
  return RealOf(FDataLink.GetText()).has_value();
}

bool TzelOperandItem::IsOrdinal() const {
  return ParseWhole(FDataLink.GetText()).has_value();
}

void TzelOperandItem::OnLinkedSourceDataChange() {
  GetFormulaItem().Construction().Recompute();
}

void TzelOperandItem::Assign(const TzelOperandItem& source) {
  FConstValue = source.FConstValue;
  FDataLink.Assign(source.FDataLink);
  Changed();
}

void TzelOperandItem::LoadFromXML(pugi::xml_node node) {
  TzelCollectionItem::LoadFromXML(node);
  FConstValue = xml::ReadText(node, "CstVal");
  xml::TReader{node}.Part("DataLink", FDataLink.ClassName(), FDataLink);
}

void TzelOperandItem::SaveToXML(pugi::xml_node node) const {
  TzelCollectionItem::SaveToXML(node);
  xml::TWriter{node}.Part("DataLink", FDataLink.ClassName(), FDataLink);
  xml::Write(node, "CstVal", ValueText(FConstValue));
}

const TPropertyTable& TzelOperandItem::Published() const {
  static constexpr TPropertyTable kTable{"TzelOperandItem", {}};
  return kTable;
}

}  // namespace orv
