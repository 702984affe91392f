// The labels of a print request, one record after another.
#pragma once

#include "packages/framework/printing/chosen_records.h"

namespace orv {

// The constructor prepares the document for the first label. A filter of the request is active as
// long as this object exists.
class TPrintPlan {
 public:
  TPrintPlan(TzelObjectsDB& label, const TzelPrintQty& qty);

  const std::vector<TChosenRecords::TBatch>& Batches() const { return FRecords.Batches(); }
  int Total() const;
  // Gives the document the values of the next record. Must be called after the labels of a batch.
  void Advance(size_t batch);

 private:
  TzelObjectsDB& FLabel;
  const TChosenRecords FRecords;
};

}  // namespace orv
