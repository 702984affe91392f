#include "container/datasets/client_data_set.h"

#include "container/datasets/error.h"

namespace orv {

void TClientDataSet::CreateDataSet(std::vector<TFieldDef> fields) {
  OpenWith(std::make_shared<TRecordTable>(std::move(fields)));
}

void TClientDataSet::CloneCursor(const TDataSet& source) {
  if (!source.Active()) throw EDataSetError("The dataset to clone is closed");
  OpenWith(source.FTable);
}

void TClientDataSet::OpenWith(std::shared_ptr<TRecordTable> records) {
  Close();
  FRecords = std::move(records);
  Open();
}

std::shared_ptr<TRecordTable> TClientDataSet::OpenTable() {
  if (!FRecords) throw EDataSetError("The dataset has no fields yet");
  return FRecords;
}

}  // namespace orv
