// Supports the operator "&", which joins texts in queries on workbooks, Access databases and text
// files.
#pragma once

#include <QSqlDatabase>
#include <QString>

namespace orv {

// Converts the operators "&" in the statement to function calls, because in SQLite they only work
// with numbers.
QString WithTextJoins(const QString& statement);
// Registers the function that WithTextJoins calls.
void AddTextJoins(const QSqlDatabase& database);

}  // namespace orv
