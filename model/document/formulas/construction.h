// The steps of a formula. Every change computes them all anew, in their order.
#pragma once

#include "model/document/formulas/step.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TzelFormulaConstruction
    : public TzelCollection<TzelFormulaConstructionItem> {
 public:
  // `onResult` tells the owner that there may be another result.
  TzelFormulaConstruction(TZWDeShapeBase& owner, std::function<void()> onResult);

  // The last step's; null and empty without steps.
  QVariant GetResult() const;
  QString GetAsString() const;
  // Within a batch, only the steps report their results.
  void Recompute();

  void Delete(int index);
  // Those of all steps, in their order.
  std::vector<TzelOperandItem*> AllOperands() const;
  bool IsSource(const TZWDeShapeBase& widget) const;
  void CheckForDependencies();
  void ClearAllLinks();

  // For the designer, after the owner has heard of a result.
  std::function<void()> OnItemValueChange;

  void Assign(const TzelFormulaConstruction& source);
  // Keeps the stored results, since the sources may still be missing. Steps without an operation
  // are dropped.
  void LoadFromXML(pugi::xml_node node) override;

 protected:
  void DoChanged() override;

 private:
  void WithoutComputing(const std::function<void()>& change);

  const std::function<void()> FOnResult;
  bool FIsComputing = true;
};

}  // namespace orv
