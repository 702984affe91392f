// The values that a label's counters had before the label was translated. The export advances a
// counter that it draws as a picture, although the labels may never be printed.
#pragma once

#include <vector>

#include "model/document/objects_db.h"
#include "model/document/widgets/counter.h"

namespace orv {

class TCounterValues {
 public:
  explicit TCounterValues(TzelObjectsDB& label) {
    // A counter in a file is never set back: another computer may have counted on in that file.
    for (TzelCounter* const counter : label.WidgetList().GetCounterList())
      if (!counter->SaveToFile()) FValues.emplace_back(counter, counter->GetCurrentValue());
  }

  void Restore() const {
    for (const auto& [counter, value] : FValues) counter->SetCurrentValue(value);
  }

 private:
  std::vector<std::pair<TzelCounter*, qulonglong>> FValues;
};

}  // namespace orv
