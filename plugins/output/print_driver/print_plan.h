// Which records of a document a request prints, and how many labels of each.
#pragma once

#include <vector>

namespace orv {

class TDataSet;
class TzelObjectsDB;
struct TzelPrintQty;

// It prepares the document for the first label. A filter of the request holds while it lives.
class TPrintPlan {
 public:
  struct TBatch {
    int Record;  // from 1; -1 without a database
    int Labels;
  };

  TPrintPlan(TzelObjectsDB& label, const TzelPrintQty& qty);
  TPrintPlan(const TPrintPlan&) = delete;
  TPrintPlan& operator=(const TPrintPlan&) = delete;
  ~TPrintPlan();

  const std::vector<TBatch>& Batches() const { return FBatches; }
  int Total() const;
  // After the labels of that batch, gives the document the values of the next record.
  void Advance(size_t batch);

 private:
  void PlanRecords(TDataSet& records, int first, int last);

  TzelObjectsDB& FLabel;
  const TzelPrintQty& FQty;
  std::vector<TBatch> FBatches;
  bool FIsConsecutive = false;
  TDataSet* FFiltered = nullptr;
};

}  // namespace orv
