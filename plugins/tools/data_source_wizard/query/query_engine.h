// The database as the query builder sees it. Its connection is read-only, so no statement that
// writes is ever run. Everything throws EDataSetError.
#pragma once

#include <map>

#include "container/datasets/sql_data_set.h"
#include "model/document/database/connection.h"
#include "plugins/tools/data_source_wizard/query/query_design.h"

namespace orv::dbwizard {

struct TQueryPreview {
  QStringList Fields;
  std::vector<QStringList> Records;
};

class TzelOQBEngineADO {
 public:
  static constexpr int kPreviewRecords = 100;

  // Environment variables in the string are expanded.
  TzelOQBEngineADO(const QString& connectionString, const TLogin& login, bool loginPrompt);

  TDatabaseConnection& Connection() { return FConnection; }
  const QStringList& FieldNames(const QString& table) { return ColumnsOf(table).Names; }
  bool IsNumeric(const TQueryField& field);
  TDialect Dialect();

  // The first records. The database is asked for no more than these.
  TQueryPreview Preview(const QString& sql, const std::vector<TSqlParameter>& parameters);

 private:
  struct TColumns {
    QStringList Names;
    QStringList NumericNames;
  };

  const TColumns& ColumnsOf(const QString& table);
  void OpenLimited(TSqlDataSet& records, const QString& sql,
                   const std::vector<TSqlParameter>& parameters);

  TDatabaseConnection FConnection;
  std::map<QString, TColumns> FColumns;
};

}  // namespace orv::dbwizard
