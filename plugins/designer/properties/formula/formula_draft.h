// The working copy of a formula, and the rules by which its steps and their parameters change.
#pragma once

#include "model/document/formulas/formula.h"

namespace orv {

class TWidgetList;

using TFormulaStep = TzelFormulaConstructionItem;

class TFormulaDraft {
 public:
  static constexpr int kMostSteps = 52;

  // `widgets` are the widgets of the formula's document.
  TFormulaDraft(const TzelFormula& original, const TWidgetList& widgets);

  TzelFormula& Formula() const { return *FCopy; }
  TzelFormulaConstruction& Steps() const { return FCopy->GetFormulaConstruction(); }

  // Returns false for an operation that a document may use only once and already uses.
  bool CanUse(const TzelOperationClass& operation) const;
  void AddStep(const TzelOperationClass& operation);

 private:
  const TWidgetList& FWidgets;
  std::unique_ptr<TzelFormula, DestroyShape> FCopy = MakeShape<TzelFormula>();
};

// AddParameter and DeleteParameter change several parameters at once if the operation requires
// that. `index` counts from 0.
bool CanAddParameter(TFormulaStep& step);
void AddParameter(TFormulaStep& step);
bool CanDeleteParameter(TFormulaStep& step, int index);
void DeleteParameter(TFormulaStep& step, int index);

// Returns whether this parameter is the result of the previous step.
bool IsPreviousArgument(const TFormulaStep& step, int index);
bool CanMovePreviousArgument(TFormulaStep& step, int by);
void MovePreviousArgument(TFormulaStep& step, int by);

}  // namespace orv
