// The query builder's access to the database. The connection is read-only, so statements that write
// cannot be executed. Functions that read from the database throw EDataSetError, or ECancelled when
// the user stops waiting.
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

  // Environment variables in the string are expanded. `labelName` is passed on to
  // TDatabaseConnection, for a label's connection that is unchanged.
  TzelOQBEngineADO(const QString& connectionString, const TLogin& login, bool loginPrompt,
                   std::function<QString()> labelName = {});

  // Must be called before all other functions.
  void Open() { FQuoting = FConnection.NameQuoting(); }
  std::pair<QChar, QChar> NameDelimiters() const { return FQuoting.Delimiters; }
  QStringList TableNames(bool systemTables) { return FConnection.TableNames(systemTables); }
  const QStringList& FieldNames(const QString& table) { return ColumnsOf(table).Names; }
  // The field's type; invalid until the table's fields have been listed.
  QMetaType TypeOf(const TQueryField& field) const;
  TDialect Dialect() const;

  // Returns the first records with the values that a label would show. No further records are
  // requested from the database.
  TQueryPreview Preview(const QString& sql, const std::vector<TSqlParameter>& parameters);

 private:
  struct TColumns {
    QStringList Names;
    std::vector<QMetaType> Types;
  };

  const TColumns& ColumnsOf(const QString& table);

  TDatabaseConnection FConnection;
  TNameQuoting FQuoting;
  std::map<QString, TColumns> FColumns;
};

}  // namespace orv::dbwizard
