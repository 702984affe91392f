// All records of a table of a database, in the order of its primary key. Their changes are written
// to the database one by one.
#pragma once

#include <QSqlDriver>

#include "container/datasets/sql_access.h"

namespace orv {

class TSqlTable : public TRecordTable {
 public:
  TSqlTable(const QSqlDatabase& database, const QString& name);

  // A table without a primary key is read-only, because a statement could not distinguish its
  // records.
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
  // The indexes of the primary key's fields.
  std::vector<int> FKey;
};

}  // namespace orv
