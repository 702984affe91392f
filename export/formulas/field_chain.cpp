#include "export/formulas/field_chain.h"

#include "base/one_of.h"
#include "export/fields/references.h"
#include "export/fields/shown_value.h"
#include "export/fields/widget_fields.h"
#include "export/formulas/formula_field.h"
#include "export/formulas/operations.h"
#include "model/document/widgets/counter.h"
#include "model/objects/text/text.h"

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

TFieldChain::TFieldChain(TQLHelper& helper, TzelFormula& formula, const QString& name,
                         bool isNumber)
    : Helper(helper),
      Formula(formula),
      Name(name),
      IsNumber(isNumber),
      FTakesPlainNumbers(TQLFormulaField::CutsCounter(helper, formula)) {}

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
  if (FTakesPlainNumbers && TakesText(item)) {
    if (const QString plain = PlainField(*source); !plain.isEmpty()) {
      FHasPlainNumbers = true;
      return {&item, plain};
    }
    // The computer has written the number there, in place of a field that the printer lacks.
    const std::optional<QString> shown = link.GetPlainText();
    if (shown && *shown != source->GetText() && Helper.Knows(link)) {
      FHasPlainNumbers = true;
      return {&item, SafeValue(Helper, link, *shown), true};
    }
  }
  return {&item, ReferenceName(Helper, *source)};
}

QString TFieldChain::PlainField(TZWDeShapeBase& source) {
  if (const auto* const counter = dynamic_cast<const TzelCounter*>(&source))
    return PlainFieldOf(*counter);
  if (auto* const formula = dynamic_cast<TzelFormula*>(&source)) return PlainFieldOf(*formula);
  const auto* const text = dynamic_cast<const TzelText*>(&source);
  const auto* const object = dynamic_cast<const TDrawnObject*>(&source);
  // A number format leaves the zeros out already.
  if (!object || (text && text->GetMask().IsMasked())) return {};
  TZWDeShapeBase* const shown = PrinterSource(Helper, object->DataLink());
  return shown ? PlainField(*shown) : QString();
}

QString TFieldChain::PlainFieldOf(const TzelCounter& counter) {
  const QString content = TQLCounterField::PlainContent(Helper, counter);
  return content.isEmpty() ? QString() : Add(FSuffix.Take(Name), content);
}

// Defines a copy of the formula's fields, once for all formulas that need it.
QString TFieldChain::PlainFieldOf(TzelFormula& formula) {
  // A copy of the functions for the printer's files would write them twice.
  if (!Helper.Origins.Has(formula, TOrigin::Counter) ||
      Helper.Origins.Has(formula, TOrigin::PrinterAlone) ||
      !TQLFormulaField::ShouldBeStandalone(formula) ||
      TQLFormulaField::IsCalculatedHere(Helper, formula) ||
      TQLFormulaField::CutsCounter(Helper, formula))
    return {};
  const auto [known, isNew] = Helper.PlainFormulas.try_emplace(&formula);
  if (!isNew) return known->second;
  TFieldChain copy(Helper, formula, QuillanNameOf(formula) + "$0");
  copy.FTakesPlainNumbers = true;
  TranslateSteps(copy);
  if (!copy.FHasPlainNumbers) return {};
  for (const auto& [name, content] : copy.Fields()) Helper.SetHiddenField(name, content);
  return Helper.PlainFormulas[&formula] = copy.Name;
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
