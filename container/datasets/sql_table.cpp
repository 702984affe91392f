#include "container/datasets/sql_table.h"

#include <QSqlDriver>
#include <QSqlField>
#include <QSqlIndex>

#include "common/text/translate.h"
#include "container/datasets/error.h"

namespace orv {
namespace {

QSqlRecord RecordOf(const QSqlDatabase& database, const QString& table) {
  const QSqlRecord record = database.record(table);
  if (record.isEmpty()) throw EDataSetError(Tr("The database has no table '%1'").arg(table));
  return record;
}

void BindGenerated(QSqlQuery& query, const QSqlRecord& record) {
  for (int i = 0; i < record.count(); ++i)
    if (record.isGenerated(i)) query.addBindValue(record.value(i));
}

}  // namespace

TSqlTable::TSqlTable(const QSqlDatabase& database, const QString& name)
    : TRecordTable(FieldsOf(RecordOf(database, name))),
      FConnectionName(database.connectionName()),
      FName(database.driver()->escapeIdentifier(name, QSqlDriver::TableName)),
      FRecord(database.record(name)) {
  const QSqlIndex key = database.primaryIndex(name);
  QStringList order;
  for (int i = 0; i < key.count(); ++i) {
    FKey.push_back(FRecord.indexOf(key.fieldName(i)));
    order << database.driver()->escapeIdentifier(key.fieldName(i), QSqlDriver::FieldName);
  }
  QString statement = Statement(QSqlDriver::SelectStatement, FRecord);
  if (!order.isEmpty()) statement += " ORDER BY " + order.join(", ");
  QSqlQuery query = PrepareStatement(database, statement);
  Execute(query);
  LoadRecords(query, *this);
}

QString TSqlTable::Statement(QSqlDriver::StatementType type, const QSqlRecord& record) const {
  return OpenConnection(FConnectionName).driver()->sqlStatement(type, FName, record, true);
}

QString TSqlTable::WhereKeyIs(const TRecordValues& values) const {
  QSqlRecord key;
  for (const int i : FKey) {
    key.append(FRecord.field(i));
    key.setValue(key.count() - 1, values[i]);
  }
  return ' ' + Statement(QSqlDriver::WhereStatement, key);
}

// Binds the values of the primary key. For a null value the condition is "IS NULL", which has no
// placeholder.
void TSqlTable::BindKey(QSqlQuery& query, const TRecordValues& values) const {
  for (const int i : FKey)
    if (!values[i].isNull()) query.addBindValue(values[i]);
}

// Reads the stored record back, since defaults, types and triggers of the database may have changed
// its values.
void TSqlTable::Reread(TRecordValues& values) const {
  QSqlQuery query =
      PrepareStatement(OpenConnection(FConnectionName),
                       Statement(QSqlDriver::SelectStatement, FRecord) + WhereKeyIs(values));
  BindKey(query, values);
  Execute(query);
  if (query.next()) values = ValuesOf(query, values.size());
}

void TSqlTable::StoreInsert(TRecordValues& values) {
  QSqlRecord record = FRecord;
  for (int i = 0; i < record.count(); ++i) {
    record.setValue(i, values[i]);
    // Fields without a value are left out, so that the database uses its defaults.
    record.setGenerated(i, !values[i].isNull());
  }
  QString statement = Statement(QSqlDriver::InsertStatement, record);
  if (statement.isEmpty()) statement = "INSERT INTO " + FName + " DEFAULT VALUES";
  QSqlQuery query = PrepareStatement(OpenConnection(FConnectionName), statement);
  BindGenerated(query, record);
  Execute(query);
  if (FKey.size() == 1 && values[FKey[0]].isNull()) values[FKey[0]] = query.lastInsertId();
  Reread(values);
}

void TSqlTable::StoreUpdate(const TRecordValues& before, TRecordValues& values) {
  QSqlRecord record = FRecord;
  for (int i = 0; i < record.count(); ++i) {
    record.setValue(i, values[i]);
    record.setGenerated(i, values[i] != before[i]);
  }
  const QString statement = Statement(QSqlDriver::UpdateStatement, record);
  if (statement.isEmpty()) return;
  QSqlQuery query =
      PrepareStatement(OpenConnection(FConnectionName), statement + WhereKeyIs(before));
  BindGenerated(query, record);
  BindKey(query, before);
  Execute(query);
  if (query.numRowsAffected() == 0)
    throw EDataSetError(Tr("The record is no longer in the database"));
  Reread(values);
}

void TSqlTable::StoreDelete(const TRecordValues& values) {
  QSqlQuery query =
      PrepareStatement(OpenConnection(FConnectionName),
                       Statement(QSqlDriver::DeleteStatement, FRecord) + WhereKeyIs(values));
  BindKey(query, values);
  Execute(query);
}

}  // namespace orv
