// Runs statements on a connection of Qt Sql, and turns their answers into records. Whatever the
// database refuses is thrown as EDataSetError with its own words.
#pragma once

#include <QSqlDatabase>
#include <QSqlQuery>
#include <QSqlRecord>

#include "container/datasets/record_table.h"

namespace orv {

QSqlDatabase OpenConnection(const QString& name);
QSqlQuery PrepareStatement(const QSqlDatabase& database, const QString& statement);
void Execute(QSqlQuery& query);

std::vector<TFieldDef> FieldsOf(const QSqlRecord& record);
TRecordValues ValuesOf(const QSqlQuery& query, size_t count);
void LoadRecords(QSqlQuery& query, TRecordTable& table);

}  // namespace orv
