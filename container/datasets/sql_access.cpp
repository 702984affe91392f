#include "container/datasets/sql_access.h"

#include <QSqlError>
#include <QSqlField>

#include "common/text/translate.h"
#include "container/datasets/error.h"

namespace orv {
namespace {

constexpr size_t kLargestResult = size_t{1} << 30;

// Returns the approximate size of a record in memory.
size_t SizeOf(const TRecordValues& values) {
  size_t size = sizeof values + values.size() * sizeof(QVariant);
  for (const QVariant& value : values) {
    if (value.typeId() == QMetaType::QString) size += value.toString().size() * sizeof(QChar);
    if (value.typeId() == QMetaType::QByteArray) size += value.toByteArray().size();
  }
  return size;
}

[[noreturn]] void Throw(const QSqlError& error) {
  throw EDataSetError(error.databaseText().isEmpty() ? error.text() : error.databaseText());
}

}  // namespace

QSqlDatabase OpenConnection(const QString& name) {
  QSqlDatabase database = QSqlDatabase::database(name, false);
  if (!database.isValid())
    throw EDataSetError(QStringLiteral("There is no database connection '%1'").arg(name));
  if (!database.isOpen() && !database.open()) Throw(database.lastError());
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

int Execute(const QSqlDatabase& database, const QString& statement) {
  QSqlQuery query(database);
  if (!query.exec(statement)) Throw(query.lastError());
  return query.numRowsAffected();
}

std::vector<TFieldDef> FieldsOf(const QSqlRecord& record) {
  std::vector<TFieldDef> fields;
  for (int i = 0; i < record.count(); ++i) {
    // Integer columns of SQLite have 64 bits, although their declared type does not say so.
    const QMetaType type = record.field(i).metaType();
    const bool isInt = type == QMetaType::fromType<int>();
    // Some ODBC drivers count bytes instead of characters, and add a NUL and other bytes to
    // "Größe".
    const QString name = record.fieldName(i).section(QChar::Null, 0, 0);
    fields.push_back({name, isInt ? QMetaType::fromType<qlonglong>() : type});
  }
  return fields;
}

TRecordValues ValuesOf(const QSqlQuery& query, size_t count) {
  TRecordValues values;
  values.reserve(count);
  for (size_t i = 0; i < count; ++i) values.push_back(query.value(static_cast<int>(i)));
  return values;
}

void LoadRecords(QSqlQuery& query, TRecordTable& table,
                 const std::function<void(TRecordValues&)>& refine) {
  size_t size = 0;
  while (query.next()) {
    TRecordValues values = ValuesOf(query, table.Fields().size());
    size += SizeOf(values);
    if (size > kLargestResult) throw EDataSetError(Tr("The result of the query is too large"));
    if (refine) refine(values);
    table.Load(std::move(values));
  }
  if (query.lastError().isValid()) Throw(query.lastError());
}

}  // namespace orv
