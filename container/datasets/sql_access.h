// Executes SQL statements on a connection of Qt SQL, and converts the results to records. Errors of
// the database are thrown as EDataSetError with the original message.
#pragma once

#include <QSqlDatabase>
#include <QSqlQuery>
#include <QSqlRecord>

#include "container/datasets/record_table.h"

namespace orv {

ZELCORE02_EXPORT QSqlDatabase OpenConnection(const QString& name);
ZELCORE02_EXPORT QSqlQuery PrepareStatement(const QSqlDatabase& database, const QString& statement);
ZELCORE02_EXPORT void Execute(QSqlQuery& query);
// Runs a statement without parameters. Returns the number of changed records.
ZELCORE02_EXPORT int Execute(const QSqlDatabase& database, const QString& statement);

ZELCORE02_EXPORT std::vector<TFieldDef> FieldsOf(const QSqlRecord& record);
TRecordValues ValuesOf(const QSqlQuery& query, size_t count);
// Adds the records of a result to the table. `refine` may change each record first. Throws
// EDataSetError if the result would take too much memory.
void LoadRecords(QSqlQuery& query, TRecordTable& table,
                 const std::function<void(TRecordValues&)>& refine = {});

}  // namespace orv
