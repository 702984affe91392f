// Marks a document as being printed, for as long as it lives.
#pragma once

#include "packages/framework/documents/document.h"

namespace orv {

class [[nodiscard]] TPrintingState {
 public:
  explicit TPrintingState(TzelObjectsDB& label) : FLabel(label) {
    FLabel.SetDBState(FLabel.GetDBState() + DBState::odbInPrinting);
  }
  TPrintingState(const TPrintingState&) = delete;
  TPrintingState& operator=(const TPrintingState&) = delete;
  ~TPrintingState() { FLabel.SetDBState(FLabel.GetDBState() - DBState::odbInPrinting); }

 private:
  TzelObjectsDB& FLabel;
};

}  // namespace orv
