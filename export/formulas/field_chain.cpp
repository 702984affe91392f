#include "export/formulas/field_chain.h"

#include "base/one_of.h"
#include "export/fields/references.h"
#include "export/fields/shown_value.h"

namespace orv {
namespace {

bool IsLastFormula(const TzelFormulaConstructionItem& step) {
  return std::ranges::none_of(
      step.Construction().All() | std::views::drop(step.Index() + 1),
      [](const auto& later) { return later.Active() && !IsWriteOperation(later); });
}

}  // namespace

bool IsWriteOperation(const TzelFormulaConstructionItem& step) {
  using enum TzelOperationType;
  return step.Operation() && base::IsOneOf(step.Operation()->GetOperationType(), optWriteTMP,
                                           optWriteUSER, optWriteLOG);
}

std::vector<TOperand> TFieldChain::BeginStep(TzelFormulaConstructionItem& step) {
  FIsLastStep = IsLastFormula(step);
  std::vector<TOperand> operands;
  for (TzelOperandItem& item : step.Operands().All()) operands.push_back(Resolve(item));
  if (CountsCharacters(step)) return operands;
  for (TOperand& operand : operands)
    if (operand.IsConst) operand.Text = ShownValue(Helper, Formula, operand.Text);
  return operands;
}

TOperand TFieldChain::Resolve(TzelOperandItem& item) {
  if (item.Index() == item.GetFormulaItem().PrevArgPosition())
    return {&item, FPrevious, !HasResult(), true};
  const TzelDatalink& link = *item.GetDataLink();
  const auto auxiliary = [&](const QString& content) {
    return TOperand{&item, Add(FSuffix.Take(Name), content)};
  };
  if (PrinterQuery(link)) return auxiliary(SplitOfQuery(link));
  TZWDeShapeBase* const source = PrinterSource(Helper, link);
  if (!source) {
    const bool isSeen = link.Variable() && link.Variable()->Visible();
    if (isSeen && Helper.Origins.Has(link, TOrigin::Counter)) Helper.CountByComputer(Formula);
    return {&item, SafeValue(Helper, link, item.AsString()), true};
  }
  if (IsSelection(Helper, source)) return auxiliary(SplitOfSelection(Helper, *source));
  return {&item, ReferenceName(Helper, *source)};
}

QString TFieldChain::ResultName() const {
  return FIsLastStep ? Name : FSuffix.Name(Name);
}

QString TFieldChain::Add(const QString& name, const QString& content) {
  FFields.emplace_back(name, content);
  return name;
}

QString TFieldChain::FieldOf(const TOperand& operand, const QString& name) {
  return operand.IsConst ? Add(name, ConstantText(operand)) : operand.Text;
}

void TFieldChain::EndStep(const QString& content) {
  FPrevious = Add(ResultName(), content);
  FSuffix.Advance();
}

void TFieldChain::ContinueResult(const QString& content) {
  // Fields that were added for this step's operands are moved in front of the result that uses
  // them.
  const auto result = std::ranges::find(FFields, FPrevious, &TField::first);
  std::rotate(result, result + 1, FFields.end());
  FFields.back().second += content;
}

QString TFieldChain::ConstantText(const TOperand& operand) {
  const TZWDeShapeBase* const source = operand.Item->GetDataLink()->Variable();
  if (source && !source->Visible() && !Helper.Qty.ExpertMode) {
    Helper.AddMessage(
        N_("The formula argument '%s' is not visible. Therefor it will be treated as static text"),
        source->Name());
  }
  return operand.Text;
}

}  // namespace orv
