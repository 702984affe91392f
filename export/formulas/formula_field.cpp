#include "export/formulas/formula_field.h"

#include "export/fields/references.h"
#include "export/fields/shown_value.h"
#include "export/fields/widget_fields.h"
#include "export/formulas/operations.h"
#include "model/document/prompts/prompt.h"
#include "model/document/values/value_text.h"
#include "model/document/variables/variable.h"
#include "model/objects/boxes/picture.h"

namespace orv {
namespace {

bool NeedsPrinter(TzelFormula& formula, TSeenFormulas& seen);

bool NeedsPrinter(const TzelDatalink& link, TSeenFormulas& seen) {
  TZWDeShapeBase* const source = link.Variable();
  if (!source) return PrinterQuery(link);
  if (dynamic_cast<TzelPrompt*>(source)) return AsDevicePrompt(source);
  if (auto* const formula = dynamic_cast<TzelFormula*>(source)) return NeedsPrinter(*formula, seen);
  return !dynamic_cast<TzelCustomVariable*>(source);
}

bool NeedsPrinter(TzelFormula& formula, TSeenFormulas& seen) {
  // The search ends with the first operand that needs the printer, so a formula that was seen
  // before has none.
  if (!seen.insert(&formula).second || QuillanNameOf(formula).isEmpty() ||
      FindUntranslatable(formula))
    return false;
  return std::ranges::any_of(formula.GetOperandDatalinkEnum(), [&](TzelOperandItem* operand) {
    const TzelFormulaConstructionItem& step = operand->GetFormulaItem();
    return step.Active() &&
           (step.GetForceStandalone() || NeedsPrinter(*operand->GetDataLink(), seen));
  });
}

bool IsShownByPicturesOnly(const TzelFormula& formula) {
  for (int i = 0; i < formula.GetClientCount(); ++i) {
    if (!dynamic_cast<TzelPicture*>(&formula.GetClient(i))) return false;
  }
  return true;
}

void WriteChain(TQLHelper& helper, TzelFormula& formula, const QString& name,
                bool isNumber = false) {
  TFieldChain chain(helper, formula, name, isNumber);
  TranslateSteps(chain);
  for (const auto& [name, content] : chain.Fields()) helper.SetHiddenField(name, content);
}

}  // namespace

void TQLFormulaField::toQuillan(TQLHelper& helper, TzelFormula& formula) {
  if (!IsExported(formula)) return;
  // The formula's text can be another one from then on.
  const bool isCalculatedHere = IsCalculatedHere(helper, formula);
  if (isCalculatedHere) helper.CountByComputer(formula);
  const QString name = QuillanNameOf(formula);
  const QString value = ShownValue(helper, formula, SafeValue(helper, formula, formula.GetText()));
  const bool isStandalone = ShouldBeStandalone(formula);
  const bool changes =
      isStandalone && !isCalculatedHere && helper.Origins.ChangesOnPrinter(formula);
  // The fields that the formula uses are filled in later in the printer.
  const bool isForLater = isStandalone && (helper.IsStored() || helper.HasReplaceTemplate());
  if (!changes && !isForLater) CheckNumbers(helper, formula);
  const TzelOperation* const unknown = FindUntranslatable(formula);
  if (unknown && helper.Origins.Has(formula, TOrigin::Printer))
    helper.ReportUnsupportedOperation(unknown->GetName(), formula.Name());
  if (!isStandalone && IsShownByPicturesOnly(formula)) return;
  // The printer must go on calculating here, because a counter or prompt would keep the computer's
  // value.
  if (changes) return WriteChain(helper, formula, name);
  // In all other cases the computer's value is used. The printer's would have a decimal point, such
  // as "59.97" instead of "59,97".
  if (!isForLater || !helper.CompleteQDef())
    return helper.SetHiddenField(name, value, helper.IsReplaceTemplate);
  WriteChain(helper, formula, name);
  helper.RememberValue(name, value);
}

void TQLFormulaField::CheckNumbers(TQLHelper& helper, TzelFormula& formula) {
  if (helper.Qty.Preview) return;
  formula.CheckNumbers([&](TzelFormula& user) {
    return helper.IsStored() || helper.HasReplaceTemplate() ||
           helper.Origins.ChangesOnPrinter(user);
  });
}

bool TQLFormulaField::PrinterWritesOtherDecimals(const TQLHelper& helper) {
  return UserFormat().DecimalSeparator != "." && !helper.IsStored() && !helper.HasReplaceTemplate();
}

bool TQLFormulaField::IsCalculatedHere(TQLHelper& helper, TzelFormula& formula) {
  return PrinterWritesOtherDecimals(helper) && helper.Origins.Has(formula, TOrigin::Counter) &&
         helper.Knows(formula) && CanHaveDecimals(formula);
}

QString TQLFormulaField::NumberName(TQLHelper& helper, TzelFormula& formula,
                                    const QString& otherwise) {
  if (!ShouldBeStandalone(formula) || !ShowsDecimalCommas(formula)) return QuillanNameOf(formula);
  WriteChain(helper, formula, otherwise, true);
  return otherwise;
}

bool TQLFormulaField::ShouldBeStandalone(TzelFormula& formula) {
  TSeenFormulas seen;
  return NeedsPrinter(formula, seen);
}

bool TQLFormulaField::CutsCounter(TQLHelper& helper, TzelFormula& formula) {
  return helper.Origins.Has(formula, TOrigin::Counter) &&
         formula.GetFormulaConstruction().CutsOperand([&](TzelOperandItem& operand) {
           return helper.Origins.Has(*operand.GetDataLink(), TOrigin::Counter);
         });
}

bool TQLFormulaField::CanAddRoundingSyntax(TzelFormula& formula) {
  const TzelFormulaConstruction& steps = formula.GetFormulaConstruction();
  if (steps.Count() == 0) return false;
  const TzelOperation* const last = steps.GetItem(steps.Count() - 1).Operation();
  return last && last->GetOperationType() != TzelOperationType::optMask;
}

}  // namespace orv
