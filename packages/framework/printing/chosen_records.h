// Which records of a label a request prints, and how many labels of each.
#pragma once

#include <vector>

#include "zelcorepluginframework_export.h"

namespace orv {

class TDataSet;
class TzelObjectsDB;
struct TzelPrintQty;

// The records that the request prints from; null when it uses no database.
ZELCOREPLUGINFRAMEWORK_EXPORT TDataSet* RecordsOf(TzelObjectsDB& label, const TzelPrintQty& qty);

// The request's records with their numbers of labels. While this object exists, the request's
// filter is applied to the dataset, and only the records that pass it are numbered.
class ZELCOREPLUGINFRAMEWORK_EXPORT TChosenRecords {
 public:
  struct TBatch {
    int Record;  // from 1; -1 without a database
    int Labels;
  };

  TChosenRecords(TzelObjectsDB& label, const TzelPrintQty& qty);
  TChosenRecords(const TChosenRecords&) = delete;
  TChosenRecords& operator=(const TChosenRecords&) = delete;
  ~TChosenRecords();

  const std::vector<TBatch>& Batches() const { return FBatches; }
  bool IsConsecutive() const { return FIsConsecutive; }

 private:
  void ChooseRange(TzelObjectsDB& label, const TzelPrintQty& qty, int first, int last);

  TDataSet* FRecords;
  std::vector<TBatch> FBatches;
  bool FIsConsecutive = false;
  bool FIsFiltered = false;
};

}  // namespace orv
