// The result of a query, or a whole table, on a connection of Qt Sql.
//
//   TSqlDataSet speeds("devices");
//   speeds.SetSqlText("SELECT SPEED FROM SPEEDS WHERE MODEL_ID = :Model_ID");
//   speeds.SetParameter("Model_ID", 12);
//   speeds.Open();
#pragma once

#include "container/datasets/data_set.h"

class QSqlQuery;

namespace orv {

struct TSqlParameter {
  QString Name;
  QVariant Value;
};

class ZELCORE02_EXPORT TSqlDataSet : public TDataSet {
 public:
  // The name under which the connection was added to QSqlDatabase.
  explicit TSqlDataSet(const QString& connectionName) : FConnectionName(connectionName) {}

  const QString& ConnectionName() const { return FConnectionName; }
  void SetConnectionName(const QString& value);

  // The SQL statement. The records of its result are read-only. When the statement is changed,
  // parameters with the same name keep their values.
  const QString& SqlText() const { return FSqlText; }
  void SetSqlText(const QString& value);
  const std::vector<TSqlParameter>& Parameters() const { return FParameters; }
  void SetParameter(const QString& name, const QVariant& value);

  // All records of a table, in the order of its primary key. With one, they can be changed.
  const QString& TableName() const { return FTableName; }
  void SetTableName(const QString& value);

 protected:
  std::shared_ptr<TRecordTable> OpenTable() override;
  // Override these functions for databases whose drivers do not provide enough information about
  // the types in a result.
  virtual std::vector<TFieldDef> FieldsOfResult(const QSqlQuery& query) const;
  virtual void RefineValue(const TFieldDef& /*field*/, QVariant& /*value*/) const {}

 private:
  QString FConnectionName;
  QString FSqlText;
  QString FTableName;
  std::vector<TSqlParameter> FParameters;
};

}  // namespace orv
