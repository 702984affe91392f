// The steps of a formula, each with a check box for whether it is active and with its result.
#pragma once

#include "plugins/designer/properties/formula/reorder_list.h"

namespace orv {

class TzelFormulaConstruction;

class TStepList : public TReorderList {
 public:
  TStepList();

  // Neither sends a signal.
  void Fill(const TzelFormulaConstruction& steps, int selected);
  void ShowResults(const TzelFormulaConstruction& steps);
};

}  // namespace orv
