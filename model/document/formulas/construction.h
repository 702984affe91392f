// The steps of a formula. Every change computes them all anew, in their order.
#pragma once

#include "model/document/formulas/step.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelFormulaConstruction
    : public TzelCollection<TzelFormulaConstructionItem> {
 public:
  // `onResult` is called after the steps were calculated, so that the owner can use the result.
  TzelFormulaConstruction(TZWDeShapeBase& owner, std::function<void()> onResult);

  // The result of the last step, null without steps.
  QVariant GetResult() const;
  // The result of the last step as text, empty without steps.
  QString GetAsString() const;
  // The result with plain numbers, while a counter from which it comes is filled up for a printer.
  const std::optional<QString>& PlainResult() const { return FPlainResult; }
  // Whether the operands take plain numbers, because a step cuts or measures a text with a number
  // that is filled up.
  bool TakesPlainNumbers() const { return FTakesPlainNumbers; }
  // Returns whether a step takes a part of such an operand, or its length.
  bool CutsOperand(const std::function<bool(TzelOperandItem&)>& isWanted) const;
  // Computes all steps anew. Within a batch, only the steps report their results, not the formula.
  void Recompute();

  void Delete(int index);
  // The operands of all steps, in their order.
  std::vector<TzelOperandItem*> AllOperands() const;
  bool IsSource(const TZWDeShapeBase& widget) const;
  void CheckForDependencies();
  void ClearAllLinks();

  // For the designer. It is called after the owner was notified of a result.
  std::function<void()> OnItemValueChange;

  void Assign(const TzelFormulaConstruction& source);
  // Keeps the stored results, because the sources may not be loaded yet. Steps without an operation
  // are removed.
  void LoadFromXML(pugi::xml_node node) override;

 protected:
  void DoChanged() override;

 private:
  void WithoutComputing(const std::function<void()>& change);
  void ComputeSteps();

  const std::function<void()> FOnResult;
  std::optional<QString> FPlainResult;
  bool FIsComputing = true;
  bool FTakesPlainNumbers = false;
};

}  // namespace orv
