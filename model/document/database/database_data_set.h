// A query or a whole table on a TDatabaseConnection, which must outlive it. Opening it opens the
// connection. The records of a table can be changed unless the connection is read-only.
#pragma once

#include "container/datasets/sql_data_set.h"
#include "model/document/database/connection.h"

namespace orv {

class ZELOBJECTSDB_EXPORT TDatabaseDataSet : public TSqlDataSet {
 public:
  explicit TDatabaseDataSet(TDatabaseConnection& connection);
  ~TDatabaseDataSet() override;

  // While results are kept, the dataset does not ask the database again for parameters for which it
  // has found records.
  void KeepResults(bool value);

 protected:
  // Reads the records on a worker thread. Changing a record blocks the calling thread instead, so a
  // program with windows changes records with the connection's Execute.
  std::shared_ptr<TRecordTable> OpenTable() override;
  std::vector<TFieldDef> FieldsOfResult(const QSqlQuery& query) const override;
  void RefineValue(const TFieldDef& field, QVariant& value) const override;

 private:
  struct TResults {
    std::map<QByteArray, std::shared_ptr<TRecordTable>> Tables;  // by the values of the parameters
    size_t RecordCount = 0;
  };

  std::shared_ptr<TRecordTable> Ask();
  std::shared_ptr<TRecordTable> Read();

  TDatabaseConnection& FConnection;
  std::optional<TResults> FResults;
};

}  // namespace orv
