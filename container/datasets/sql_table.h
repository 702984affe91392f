// Gets records from a database, and writes the changes of those that form a table.
#pragma once

#include <memory>
#include <span>

#include "container/datasets/record_table.h"

namespace orv {

struct TSqlParameter;

// Both throw EDataSetError with what the database says.
std::shared_ptr<TRecordTable> RunSqlQuery(const QString& connectionName, const QString& statement,
                                          std::span<const TSqlParameter> parameters);
std::shared_ptr<TRecordTable> OpenSqlTable(const QString& connectionName, const QString& tableName);

}  // namespace orv
