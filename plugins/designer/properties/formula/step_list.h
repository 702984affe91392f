// The steps of a formula, each with a check box for whether it is active and with its result.
#pragma once

#include "plugins/designer/properties/formula/reorder_list.h"

namespace orv {

class TzelFormulaConstruction;

class TStepList : public TReorderList {
 public:
  TStepList();

  // Lists the steps and selects one, without emitting a signal.
  void Fill(const TzelFormulaConstruction& steps, int selected);
  // Shows each step's present result, without emitting a signal.
  void ShowResults(const TzelFormulaConstruction& steps);
};

}  // namespace orv
