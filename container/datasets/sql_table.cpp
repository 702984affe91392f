#include "container/datasets/sql_table.h"

#include <QSqlDatabase>
#include <QSqlDriver>
#include <QSqlError>
#include <QSqlField>
#include <QSqlIndex>
#include <QSqlQuery>

#include "container/datasets/error.h"
#include "container/datasets/sql_data_set.h"
#include "container/datasets/sql_parameters.h"

namespace orv {
namespace {

QSqlDatabase OpenConnection(const QString& name) {
  const QSqlDatabase database = QSqlDatabase::database(name);
  if (!database.isValid())
    throw EDataSetError(QStringLiteral("There is no database connection '%1'").arg(name));
  if (!database.isOpen()) throw EDataSetError(database.lastError().text());
  return database;
}

void Prepare(QSqlQuery& query, const QString& statement) {
  query.setForwardOnly(true);
  if (!query.prepare(statement)) throw EDataSetError(query.lastError().text());
}

void Execute(QSqlQuery& query) {
  if (!query.exec()) throw EDataSetError(query.lastError().text());
}

std::vector<TFieldDef> FieldsOf(const QSqlRecord& record) {
  std::vector<TFieldDef> fields;
  for (int i = 0; i < record.count(); ++i) {
    // Integer columns of SQLite hold 64 bits, which their declared type does not tell.
    const QMetaType type = record.field(i).metaType();
    const bool isInt = type == QMetaType::fromType<int>();
    fields.push_back({record.fieldName(i), isInt ? QMetaType::fromType<qlonglong>() : type});
  }
  return fields;
}

TRecordValues ValuesOf(const QSqlQuery& query, size_t count) {
  TRecordValues values;
  values.reserve(count);
  for (size_t i = 0; i < count; ++i) values.push_back(query.value(static_cast<int>(i)));
  return values;
}

void LoadAll(TRecordTable& table, QSqlQuery& query) {
  while (query.next()) table.Load(ValuesOf(query, table.Fields().size()));
  if (query.lastError().isValid()) throw EDataSetError(query.lastError().text());
}

class TQueryResult : public TRecordTable {
 public:
  using TRecordTable::TRecordTable;
  bool ReadOnly() const override { return true; }
};

class TSqlTable : public TRecordTable {
 public:
  TSqlTable(const QSqlDatabase& database, const QString& name, const QSqlRecord& record)
      : TRecordTable(FieldsOf(record)),
        FConnectionName(database.connectionName()),
        FName(database.driver()->escapeIdentifier(name, QSqlDriver::TableName)),
        FRecord(record) {
    const QSqlIndex key = database.primaryIndex(name);
    for (int i = 0; i < key.count(); ++i) FKey.push_back(record.indexOf(key.fieldName(i)));
    QSqlQuery query(database);
    QString order;
    for (const int field : FKey) {
      order += order.isEmpty() ? QStringLiteral(" ORDER BY ") : QStringLiteral(", ");
      order += database.driver()->escapeIdentifier(record.fieldName(field), QSqlDriver::FieldName);
    }
    Prepare(query, Statement(database, QSqlDriver::SelectStatement, record) + order);
    Execute(query);
    LoadAll(*this, query);
  }

  // Without a key no statement could tell one record from another.
  bool ReadOnly() const override { return FKey.empty(); }

 protected:
  void StoreInsert(TRecordValues& values) override {
    const QSqlDatabase database = OpenConnection(FConnectionName);
    QSqlRecord record = FRecord;
    for (int i = 0; i < record.count(); ++i) {
      record.setValue(i, values[i]);
      // The database has defaults for what is not given.
      record.setGenerated(i, !values[i].isNull());
    }
    QString statement = Statement(database, QSqlDriver::InsertStatement, record);
    if (statement.isEmpty()) statement = "INSERT INTO " + FName + " DEFAULT VALUES";
    QSqlQuery query(database);
    Prepare(query, statement);
    Bind(query, record);
    Execute(query);
    if (FKey.size() == 1 && values[FKey[0]].isNull()) values[FKey[0]] = query.lastInsertId();
    Reread(database, values);
  }

  void StoreUpdate(const TRecordValues& before, TRecordValues& values) override {
    const QSqlDatabase database = OpenConnection(FConnectionName);
    QSqlRecord record = FRecord;
    bool changed = false;
    for (int i = 0; i < record.count(); ++i) {
      record.setValue(i, values[i]);
      record.setGenerated(i, values[i] != before[i]);
      changed |= record.isGenerated(i);
    }
    if (!changed) return;
    const QSqlRecord key = KeyOf(before);
    QSqlQuery query(database);
    Prepare(query, Statement(database, QSqlDriver::UpdateStatement, record) + ' ' +
                       Statement(database, QSqlDriver::WhereStatement, key));
    Bind(query, record);
    BindKey(query, key);
    ExecuteOnOneRecord(query);
    Reread(database, values);
  }

  void StoreDelete(const TRecordValues& values) override {
    const QSqlDatabase database = OpenConnection(FConnectionName);
    const QSqlRecord key = KeyOf(values);
    QSqlQuery query(database);
    Prepare(query, Statement(database, QSqlDriver::DeleteStatement, key) + ' ' +
                       Statement(database, QSqlDriver::WhereStatement, key));
    BindKey(query, key);
    Execute(query);
  }

 private:
  QString Statement(const QSqlDatabase& database, QSqlDriver::StatementType type,
                    const QSqlRecord& record) const {
    return database.driver()->sqlStatement(type, FName, record, true);
  }

  static void Bind(QSqlQuery& query, const QSqlRecord& record) {
    for (int i = 0; i < record.count(); ++i)
      if (record.isGenerated(i)) query.addBindValue(record.value(i));
  }

  // The driver writes IS NULL for a key that is null, and no place for its value.
  static void BindKey(QSqlQuery& query, const QSqlRecord& key) {
    for (int i = 0; i < key.count(); ++i)
      if (!key.isNull(i)) query.addBindValue(key.value(i));
  }

  QSqlRecord KeyOf(const TRecordValues& values) const {
    QSqlRecord key;
    for (const int i : FKey) {
      QSqlField field = FRecord.field(i);
      field.setValue(values[i]);
      key.append(field);
    }
    return key;
  }

  static void ExecuteOnOneRecord(QSqlQuery& query) {
    Execute(query);
    if (query.numRowsAffected() == 0)
      throw EDataSetError("The record is no longer in the database");
  }

  // What the database made of the values: defaults, types, the work of triggers.
  void Reread(const QSqlDatabase& database, TRecordValues& values) const {
    const QSqlRecord key = KeyOf(values);
    QSqlQuery query(database);
    Prepare(query, Statement(database, QSqlDriver::SelectStatement, FRecord) + ' ' +
                       Statement(database, QSqlDriver::WhereStatement, key));
    BindKey(query, key);
    Execute(query);
    if (query.next()) values = ValuesOf(query, values.size());
  }

  QString FConnectionName;
  QString FName;
  QSqlRecord FRecord;
  std::vector<int> FKey;
};

}  // namespace

std::shared_ptr<TRecordTable> RunSqlQuery(const QString& connectionName, const QString& statement,
                                          std::span<const TSqlParameter> parameters) {
  QSqlQuery query(OpenConnection(connectionName));
  const TSqlStatement parsed = ParseSqlParameters(statement);
  Prepare(query, parsed.Text);
  for (const QString& name : parsed.Parameters)
    query.addBindValue(std::ranges::find(parameters, name, &TSqlParameter::Name)->Value);
  Execute(query);
  auto result = std::make_shared<TQueryResult>(FieldsOf(query.record()));
  LoadAll(*result, query);
  return result;
}

std::shared_ptr<TRecordTable> OpenSqlTable(const QString& connectionName,
                                           const QString& tableName) {
  const QSqlDatabase database = OpenConnection(connectionName);
  const QSqlRecord record = database.record(tableName);
  if (record.isEmpty())
    throw EDataSetError(QStringLiteral("The database has no table '%1'").arg(tableName));
  return std::make_shared<TSqlTable>(database, tableName, record);
}

}  // namespace orv
