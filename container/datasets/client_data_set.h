// A dataset whose records are kept in memory. They are either its own, or those of another dataset.
#pragma once

#include "container/datasets/data_set.h"

namespace orv {

class ZELCORE02_EXPORT TClientDataSet : public TDataSet {
 public:
  // Opens with these fields and no records.
  void CreateDataSet(std::vector<TFieldDef> fields);

  // Opens this dataset with the records of another open dataset. Changes in one of them are
  // immediately visible in the other one, but each has its own position and filter.
  void CloneCursor(const TDataSet& source);

 protected:
  std::shared_ptr<TRecordTable> OpenTable() override;

 private:
  void OpenWith(std::shared_ptr<TRecordTable> records);

  std::shared_ptr<TRecordTable> FRecords;
};

}  // namespace orv
