#include "model/document/formulas/formula.h"

#include <unordered_set>

#include "common/text/translate.h"
#include "drawing/shapes/shape_guards.h"
#include "model/base/errors.h"
#include "model/document/links/widget_list.h"
#include "model/document/operations/computations.h"
#include "model/document/values/value_text.h"

namespace orv {

namespace {

using TStep = TzelFormulaConstructionItem;

// The indexes of an IfElse's operands: two values with the operator between them, then the two
// results.
enum TIfElse { kLeft, kOperator, kRight, kThen, kElse };

bool IsIfElse(const TStep& step) {
  return step.Operation()->GetOperationType() == TzelOperationType::optIfElse;
}

// Returns a number that could be read in two ways, if the step compares it by size. Otherwise
// returns an empty text.
QString UnclearlyCompared(TStep& step) {
  const TzelOperands& operands = step.Operands();
  if (!IsIfElse(step) || operands.Count() <= kRight || operands.GetItem(kOperator).AsInteger() == 0)
    return {};
  QString unclear;
  for (const int side : {kLeft, kRight}) {
    const QVariant value = operands.GetItem(side).Value();
    if (IsUnclearNumber(value.toString())) {
      unclear = value.toString();
    } else if (!RealOf(value)) {
      return {};
    }
  }
  return unclear;
}

// Returns an operand with which the step cannot calculate, or std::nullopt.
std::optional<QString> WrongNumber(TStep& step) {
  if (const QString text = UnclearlyCompared(step); !text.isEmpty()) return text;
  if (step.Operation()->ResultType() != TzelFormulaResultType::zelfrDouble) return std::nullopt;
  const bool divides = step.Operation()->GetOperationType() == TzelOperationType::optDivision;
  for (const TzelOperandItem& operand : step.Operands().All()) {
    const QVariant value = operand.Value();
    // toString would turn a null number into "0".
    const QString text = value.isNull() ? QString() : value.toString();
    const std::optional<double> number = RealOf(value);
    const bool isDivisor = divides && operand.Index() > 0;
    if (isDivisor ? number.value_or(0) == 0
                  : !number && std::ranges::any_of(text, std::mem_fn(&QChar::isDigit)))
      return text;
  }
  return std::nullopt;
}

// Whether the step's result depends on the operand.
bool DependsOn(TStep& step, int operand) {
  if (!IsIfElse(step) || operand < kThen) return true;
  const auto text = [&](int index) { return step.Operands().GetItem(index).AsString(); };
  const bool holds = computations::IfElseHolds(text(kLeft), text(kOperator), text(kRight));
  return operand == (holds ? kThen : kElse);
}

// Returns whether the label shows the step's result, or a value that was calculated from it. `seen`
// contains the steps that were already found not to be shown.
bool IsShown(const TStep& step, const auto& isOpen, std::unordered_set<const TStep*>& seen) {
  if (!seen.insert(&step).second) return false;
  auto& formula = static_cast<TzelFormula&>(*step.GetShape());
  const auto isShownBy = [&](TStep& next, int operand) {
    const bool isTaken =
        isOpen(static_cast<TzelFormula&>(*next.GetShape())) || DependsOn(next, operand);
    return isTaken && IsShown(next, isOpen, seen);
  };
  const int count = formula.GetFormulaConstruction().Count();
  if (step.Index() + 1 == count) {
    for (int i = 0; i < formula.GetClientCount(); ++i) {
      auto* const operand = dynamic_cast<TzelOperandItem*>(&formula.GetClient(i));
      if (!operand || isShownBy(operand->GetFormulaItem(), operand->Index())) return true;
    }
    return false;
  }
  // The result is used by the following steps up to the next active one.
  for (int i = step.Index() + 1; step.Active() && i < count; ++i) {
    TStep& next = formula.GetFormulaConstruction().GetItem(i);
    if (isShownBy(next, next.PrevArgPosition())) return true;
    if (next.Active()) break;
  }
  return false;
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
  if (text.isEmpty())
    throw EzelException(QString::asprintf(gettext("The formula '%s' has no number to divide by."),
                                          qUtf8Printable(Name())));
  throw EzelException(QString::asprintf(
      gettext("The formula '%s' cannot calculate with '%s'. Write numbers like %s."),
      qUtf8Printable(Name()), qUtf8Printable(text), qUtf8Printable(ValueText(1234.5))));
}

void TzelFormula::CheckNumbers(const std::function<bool(TzelFormula&)>& isOpen) {
  for (TzelFormulaConstructionItem& step : FConstruction.All()) {
    if (!step.Active() || !step.Operation()) continue;
    const std::optional<QString> text = WrongNumber(step);
    std::unordered_set<const TStep*> seen;
    if (text && IsShown(step, isOpen, seen)) RefuseNumber(*text);
  }
}

void TzelFormula::OnLinkedSourceDataChange() {
  const TNotifyLock lock(*this);
  const QString text = FConstruction.GetAsString();
  const bool hasOtherPlainText = FPlainText != FConstruction.PlainResult();
  FPlainText = FConstruction.PlainResult();
  // SetText only reports another text.
  const bool isReported = text != GetText();
  SetText(text);
  if (hasOtherPlainText && !isReported) PropagateChanges();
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
  for (TzelFormula* const formula : widgets.GetFormulasList()) formula->CheckNumbers();
}

}  // namespace orv
