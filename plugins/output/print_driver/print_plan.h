// The labels of a request, one record after the other.
#pragma once

#include "packages/framework/printing/chosen_records.h"

namespace orv {

// It prepares the document for the first label. A filter of the request holds while it lives.
class TPrintPlan {
 public:
  TPrintPlan(TzelObjectsDB& label, const TzelPrintQty& qty);

  const std::vector<TChosenRecords::TBatch>& Batches() const { return FRecords.Batches(); }
  int Total() const;
  // Gives the document the values of the next record. To be called after the labels of a batch.
  void Advance(size_t batch);

 private:
  TzelObjectsDB& FLabel;
  const TChosenRecords FRecords;
};

}  // namespace orv
