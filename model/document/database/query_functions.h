// The functions that translated queries on files call in SQLite.
#pragma once

#include <QSqlDatabase>
#include <QString>

namespace orv {

struct TTextOrder;

void AddQueryFunctions(const QSqlDatabase& database);
// Returns the name of a function that reads numbers and dates. Each text order has its own.
QString FunctionName(const char* name, const TTextOrder& order);

}  // namespace orv
