// All records of a table of a database, in the order of its primary key. Their changes are written
// to the database one by one.
#pragma once

#include <QSqlDriver>

#include "container/datasets/sql_access.h"

namespace orv {

class TSqlTable : public TRecordTable {
 public:
  TSqlTable(const QSqlDatabase& database, const QString& name);

  // Without a key no statement could tell one record from another.
  bool ReadOnly() const override { return FKey.empty(); }

 protected:
  void StoreInsert(TRecordValues& values) override;
  void StoreUpdate(const TRecordValues& before, TRecordValues& values) override;
  void StoreDelete(const TRecordValues& values) override;

 private:
  QString Statement(QSqlDriver::StatementType type, const QSqlRecord& record) const;
  QString WhereKeyIs(const TRecordValues& values) const;
  void BindKey(QSqlQuery& query, const TRecordValues& values) const;
  void Reread(TRecordValues& values) const;

  const QString FConnectionName;
  // The name of the table, in quotes as SQL needs them.
  const QString FName;
  const QSqlRecord FRecord;
  // The positions of the fields that make up the primary key.
  std::vector<int> FKey;
};

}  // namespace orv
