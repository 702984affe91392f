#include "plugins/designer/properties/formula/formula_draft.h"

#include "model/document/links/widget_list.h"
#include "model/document/operations/operation_registry.h"

namespace orv {
namespace {

void AddMissingOperands(TFormulaStep& step) {
  const TPartUpdate update(step);
  while (step.Operands().Count() < step.Operation()->GetNbOfOperands()) step.Operands().Add();
}

}  // namespace

TFormulaDraft::TFormulaDraft(const TzelFormula& original, const TWidgetList& widgets)
    : FWidgets(widgets) {
  // The copy gets the ID and the clients of the original, so that its links refuse sources that
  // would form a cycle.
  FCopy->AssignID(original);
  FCopy->AssignFormulaContruction(original);
  FCopy->AssignClients(original);
  for (TFormulaStep& step : Steps().All()) AddMissingOperands(step);
}

bool TFormulaDraft::CanUse(const TzelOperationClass& operation) const {
  if (!TzelRegisterOperation::ShouldBeUsedOnlyOnce(operation)) return true;
  const auto usesIt = [&](TzelFormula& other) {
    return other.ID() != FCopy->ID() && other.FindOperation(operation) != nullptr;
  };
  return !FCopy->FindOperation(operation) && !FWidgets.Find<TzelFormula>(usesIt);
}

void TFormulaDraft::AddStep(const TzelOperationClass& operation) {
  TFormulaStep& step = Steps().Add();
  step.SetOperation(&operation);
  AddMissingOperands(step);
}

bool CanAddParameter(TFormulaStep& step) {
  return step.Operands().Count() < step.Operation()->GetMaxNbOfOperands();
}

void AddParameter(TFormulaStep& step) {
  const TPartUpdate update(step);
  for (int left = step.Operation()->GetAddOperandQty(step.Operands().Count() + 1); left > 0; --left)
    step.Operands().Add();
}

bool CanDeleteParameter(TFormulaStep& step, int index) {
  return index >= step.Operation()->GetNbOfOperands() && index < step.Operands().Count();
}

void DeleteParameter(TFormulaStep& step, int index) {
  const TPartUpdate update(step);
  const std::vector<int> run = step.Operation()->IndexesToDelete(index);
  for (size_t i = 0; i < run.size() && run.front() < step.Operands().Count(); ++i) {
    step.Operands().Delete(run.front());
    if (step.PrevArgPosition() >= run.front()) step.SetPrevArgPosition(step.PrevArgPosition() - 1);
  }
}

bool IsPreviousArgument(const TFormulaStep& step, int index) {
  return step.Operation()->GetCanHavePreviousArgument() && index == step.PrevArgPosition();
}

bool CanMovePreviousArgument(TFormulaStep& step, int by) {
  const int from = step.PrevArgPosition();
  return from >= 0 && IsPreviousArgument(step, from) && from + by >= 0 &&
         from + by < step.Operands().Count();
}

void MovePreviousArgument(TFormulaStep& step, int by) {
  const TPartUpdate update(step);
  const int from = step.PrevArgPosition();
  step.ExchangeItems(from, from + by);
  step.SetPrevArgPosition(from + by);
}

}  // namespace orv
