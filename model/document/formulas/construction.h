// The steps of a formula. Every change computes them all anew, in their order.
#pragma once

#include "model/document/formulas/step.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelFormulaConstruction
    : public TzelCollection<TzelFormulaConstructionItem> {
 public:
  // `onResult` is called when the steps were computed, so that the owner can take the result.
  TzelFormulaConstruction(TZWDeShapeBase& owner, std::function<void()> onResult);

  // The result of the last step, null without steps.
  QVariant GetResult() const;
  // The result of the last step as text, empty without steps.
  QString GetAsString() const;
  // Computes all steps anew. Within a batch, only the steps report their results, not the formula.
  void Recompute();

  void Delete(int index);
  // The operands of all steps, in their order.
  std::vector<TzelOperandItem*> AllOperands() const;
  bool IsSource(const TZWDeShapeBase& widget) const;
  void CheckForDependencies();
  void ClearAllLinks();

  // Called for the designer, after the owner has been told of a result.
  std::function<void()> OnItemValueChange;

  void Assign(const TzelFormulaConstruction& source);
  // Keeps the stored results, since the sources may still be missing. Drops steps without an
  // operation.
  void LoadFromXML(pugi::xml_node node) override;

 protected:
  void DoChanged() override;

 private:
  void WithoutComputing(const std::function<void()>& change);

  const std::function<void()> FOnResult;
  bool FIsComputing = true;
};

}  // namespace orv
