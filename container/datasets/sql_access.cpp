#include "container/datasets/sql_access.h"

#include <QSqlError>
#include <QSqlField>

#include "container/datasets/error.h"

namespace orv {
namespace {

[[noreturn]] void Throw(const QSqlError& error) {
  throw EDataSetError(error.databaseText().isEmpty() ? error.text() : error.databaseText());
}

}  // namespace

QSqlDatabase OpenConnection(const QString& name) {
  const QSqlDatabase database = QSqlDatabase::database(name);
  if (!database.isValid())
    throw EDataSetError(QStringLiteral("There is no database connection '%1'").arg(name));
  if (!database.isOpen()) Throw(database.lastError());
  return database;
}

QSqlQuery PrepareStatement(const QSqlDatabase& database, const QString& statement) {
  QSqlQuery query(database);
  query.setForwardOnly(true);
  if (!query.prepare(statement)) Throw(query.lastError());
  return query;
}

void Execute(QSqlQuery& query) {
  if (!query.exec()) Throw(query.lastError());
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

void LoadRecords(QSqlQuery& query, TRecordTable& table) {
  while (query.next()) table.Load(ValuesOf(query, table.Fields().size()));
  if (query.lastError().isValid()) Throw(query.lastError());
}

}  // namespace orv
