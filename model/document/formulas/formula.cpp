#include "model/document/formulas/formula.h"

#include "common/text/translate.h"
#include "drawing/shapes/shape_guards.h"
#include "model/base/errors.h"
#include "model/document/links/widget_list.h"
#include "model/document/values/value_text.h"

namespace orv {

namespace {

// One of the two that a step tells to be greater or less, which could be both. Empty without such.
QString UnclearlyCompared(TzelFormulaConstructionItem& step) {
  constexpr int kSides[] = {0, 2};
  constexpr int kOperator = 1;
  const TzelOperands& operands = step.Operands();
  if (step.Operation()->GetOperationType() != TzelOperationType::optIfElse ||
      operands.Count() <= kSides[1] || operands.GetItem(kOperator).AsInteger() == 0)
    return {};
  QString unclear;
  for (const int side : kSides) {
    const QVariant value = operands.GetItem(side).Value();
    if (IsUnclearNumber(value.toString())) {
      unclear = value.toString();
    } else if (!RealOf(value)) {
      return {};
    }
  }
  return unclear;
}

}  // namespace

const TZWDeShapeClass TzelFormula::kClass{"TzelFormula",
                                          [] { return ShapePtr(MakeShape<TzelFormula>()); }};

void TzelFormula::AssignFormulaContruction(const TZWDeShapeBase& source) {
  const auto* const formula = dynamic_cast<const TzelFormula*>(&source);
  if (!formula) return;
  RecordChange(
      *this, "Construct", [&] { FConstruction.Assign(formula->FConstruction); },
      TZWDeAction::zwacChangingFormula);
}

TzelFormulaResultType TzelFormula::ResultType() const {
  const int count = FConstruction.Count();
  const TzelOperation* const last =
      count > 0 ? FConstruction.GetItem(count - 1).Operation() : nullptr;
  return last ? last->ResultType() : TzelFormulaResultType::zelfrUnknown;
}

TzelFormula* TzelFormula::FindOperation(const TzelOperationClass& kind) {
  for (const TzelFormulaConstructionItem& step : FConstruction.All()) {
    if (step.Operation() && &step.Operation()->Class() == &kind) return this;
  }
  return nullptr;
}

void TzelFormula::RefuseNumber(const QString& text) const {
  throw EzelException(QString::asprintf(
      gettext("The formula '%s' cannot calculate with '%s'. Write numbers like %s."),
      qUtf8Printable(Name()), qUtf8Printable(text), qUtf8Printable(ValueText(1234.5))));
}

void TzelFormula::CheckNumbers() {
  for (TzelFormulaConstructionItem& step : FConstruction.All()) {
    if (!step.Active() || !step.Operation()) continue;
    if (const QString text = UnclearlyCompared(step); !text.isEmpty()) RefuseNumber(text);
    if (step.Operation()->ResultType() != TzelFormulaResultType::zelfrDouble) continue;
    const bool divides = step.Operation()->GetOperationType() == TzelOperationType::optDivision;
    for (const TzelOperandItem& operand : step.Operands().All()) {
      const QVariant value = operand.Value();
      // A null number would read "0".
      const QString text = value.isNull() ? QString() : value.toString();
      const std::optional<double> number = RealOf(value);
      const bool isDivisor = divides && &operand != &step.Operands().GetItem(0);
      if (isDivisor ? text.isEmpty() || number.value_or(0) != 0
                    : number || std::ranges::none_of(text, std::mem_fn(&QChar::isDigit)))
        continue;
      RefuseNumber(text);
    }
  }
}

void TzelFormula::OnLinkedSourceDataChange() {
  const TNotifyLock lock(*this);
  SetText(FConstruction.GetAsString());
}

void TzelFormula::Assign(const TZWDeShapeBase& source) {
  const TShapeUpdate update(*this);
  TzelLinkedWidget::Assign(source);
  if (const auto* const formula = dynamic_cast<const TzelFormula*>(&source))
    FConstruction.Assign(formula->FConstruction);
}

void TzelFormula::LoadFromXML(pugi::xml_node node, bool keepID) {
  const TShapeUpdate update(*this);
  TzelLinkedWidget::LoadFromXML(node, keepID);
  if (const pugi::xml_node steps = node.child("Construct")) FConstruction.LoadFromXML(steps);
}

void TzelFormula::SaveToXML(pugi::xml_node node) const {
  TzelLinkedWidget::SaveToXML(node);
  FConstruction.SaveToXML(node.append_child("Construct"));
}

const TPropertyTable& TzelFormula::Published() const {
  static const TPropertyTable kTable{kClass.Name, {}, &TzelLinkedWidget::Published()};
  return kTable;
}

void CheckFormulas(const TWidgetList& widgets) {
  for (TzelFormula* const formula : widgets.GetFormulasList())
    if (formula->GetClientCount() > 0) formula->CheckNumbers();
}

}  // namespace orv
