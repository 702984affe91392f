// Marks a document as being printed, as long as this object exists.
#pragma once

#include "model/document/objects_db.h"

namespace orv {

class [[nodiscard]] TPrintingState {
 public:
  // If `state` contains odbInCheck, the records are only checked and not printed. This is also
  // possible during a print, which then goes on.
  explicit TPrintingState(TzelObjectsDB& label, TDBState state = DBState::odbInPrinting)
      : FLabel(label), FAdded(state - label.GetDBState()) {
    FLabel.SetDBState(FLabel.GetDBState() + FAdded);
  }
  TPrintingState(const TPrintingState&) = delete;
  TPrintingState& operator=(const TPrintingState&) = delete;
  ~TPrintingState() { FLabel.SetDBState(FLabel.GetDBState() - FAdded); }

 private:
  TzelObjectsDB& FLabel;
  const TDBState FAdded;
};

}  // namespace orv
