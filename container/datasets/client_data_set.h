// A dataset whose records the program keeps in memory: made by itself, or those of another dataset.
#pragma once

#include "container/datasets/data_set.h"

namespace orv {

class ZELCORE02_EXPORT TClientDataSet : public TDataSet {
 public:
  // Opens with these fields and no records.
  void CreateDataSet(std::vector<TFieldDef> fields);

  // Opens with the records of an open dataset. Each sees at once what the other changes, but moves
  // and filters on its own.
  void CloneCursor(const TDataSet& source);

 protected:
  std::shared_ptr<TRecordTable> OpenTable() override;

 private:
  void OpenWith(std::shared_ptr<TRecordTable> records);

  std::shared_ptr<TRecordTable> FRecords;
};

}  // namespace orv
