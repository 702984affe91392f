// Marks a document as being printed, as long as this object exists.
#pragma once

#include "model/document/objects_db.h"

namespace orv {

class [[nodiscard]] TPrintingState {
 public:
  // If `state` contains odbInCheck, the records are only checked and not printed.
  explicit TPrintingState(TzelObjectsDB& label, TDBState state = DBState::odbInPrinting)
      : FLabel(label), FState(state) {
    FLabel.SetDBState(FLabel.GetDBState() + FState);
  }
  TPrintingState(const TPrintingState&) = delete;
  TPrintingState& operator=(const TPrintingState&) = delete;
  ~TPrintingState() { FLabel.SetDBState(FLabel.GetDBState() - FState); }

 private:
  TzelObjectsDB& FLabel;
  const TDBState FState;
};

}  // namespace orv
