#include "model/document/formulas/construction.h"

#include "base/one_of.h"
#include "base/scope_guard.h"
#include "model/document/values/value_text.h"

namespace orv {

TzelFormulaConstruction::TzelFormulaConstruction(TZWDeShapeBase& owner,
                                                 std::function<void()> onResult)
    : TzelCollection(&owner), FOnResult(std::move(onResult)) {}

QVariant TzelFormulaConstruction::GetResult() const {
  return Count() > 0 ? GetItem(Count() - 1).GetResult() : QVariant();
}

QString TzelFormulaConstruction::GetAsString() const {
  return ValueText(GetResult());
}

bool TzelFormulaConstruction::CutsOperand(
    const std::function<bool(TzelOperandItem&)>& isWanted) const {
  using enum TzelOperationType;
  bool isInResult = false;
  for (TzelFormulaConstructionItem& step : All()) {
    if (!step.Active() || !step.Operation()) continue;
    const auto holds = [&](TzelOperandItem& operand) {
      return operand.Index() == step.PrevArgPosition() ? isInResult : isWanted(operand);
    };
    const auto operands = step.Operands().All();
    const bool cuts =
        base::IsOneOf(step.Operation()->GetOperationType(), optLeft, optRight, optMid, optLen);
    // The other operands of such a step are positions and lengths.
    if (cuts && step.Operands().Count() > 0 && holds(step.Operands().GetItem(0))) return true;
    isInResult = !cuts && std::ranges::any_of(operands, holds);
  }
  return false;
}

void TzelFormulaConstruction::Recompute() {
  if (!FIsComputing) return;
  const auto isFilledUp = [](TzelOperandItem& operand) {
    return operand.GetDataLink()->GetPlainText().has_value();
  };
  FPlainResult.reset();
  FTakesPlainNumbers =
      std::ranges::any_of(AllOperands(), [&](auto* operand) { return isFilledUp(*operand); });
  if (FTakesPlainNumbers) {
    ComputeSteps();
    FPlainResult = GetAsString();
    FTakesPlainNumbers = CutsOperand(isFilledUp);
  }
  ComputeSteps();
  if (InUpdate()) return;
  FOnResult();
  if (OnItemValueChange) OnItemValueChange();
}

void TzelFormulaConstruction::ComputeSteps() {
  QVariant previousResult;
  for (int index = 0; index < Count(); ++index) {
    TzelFormulaConstructionItem& step = GetItem(index);
    step.Compute(index == 0, previousResult);
    if (step.Active()) previousResult = step.GetResult();
  }
}

void TzelFormulaConstruction::DoChanged() {
  Recompute();
  TzelCollection::DoChanged();
}

void TzelFormulaConstruction::WithoutComputing(const std::function<void()>& change) {
  const base::ScopeGuard restore(
      [this, before = std::exchange(FIsComputing, false)] { FIsComputing = before; });
  change();
}

void TzelFormulaConstruction::Delete(int index) {
  WithoutComputing([&] {
    TzelCollection::Delete(index);
    if (index == 0 && Count() > 0)
      GetItem(0).SetPrevArgPosition(TzelFormulaConstructionItem::kNoPosition);
  });
  Recompute();
}

std::vector<TzelOperandItem*> TzelFormulaConstruction::AllOperands() const {
  std::vector<TzelOperandItem*> operands;
  for (TzelFormulaConstructionItem& step : All()) {
    for (TzelOperandItem& operand : step.Operands().All()) operands.push_back(&operand);
  }
  return operands;
}

bool TzelFormulaConstruction::IsSource(const TZWDeShapeBase& widget) const {
  return std::ranges::any_of(All(), [&](const auto& step) { return step.IsSource(widget); });
}

void TzelFormulaConstruction::CheckForDependencies() {
  WithoutComputing([this] {
    for (TzelOperandItem* const operand : AllOperands()) operand->CheckForDependencies();
  });
  Recompute();
}

void TzelFormulaConstruction::ClearAllLinks() {
  for (TzelOperandItem* const operand : AllOperands()) operand->GetDataLink()->ClearLink();
  Changed();
}

void TzelFormulaConstruction::Assign(const TzelFormulaConstruction& source) {
  WithoutComputing([&] { TzelCollection::Assign(source); });
  Recompute();
}

void TzelFormulaConstruction::LoadFromXML(pugi::xml_node node) {
  WithoutComputing([&] {
    TzelCollection::LoadFromXML(node);
    for (int index = Count() - 1; index >= 0; --index) {
      if (!GetItem(index).Operation()) TzelCollection::Delete(index);
    }
  });
}

}  // namespace orv
