// Supports the operator "&", which joins texts in queries on workbooks, Access databases and text
// files.
#pragma once

#include <QSqlDatabase>
#include <QString>

namespace orv {

// Converts the operators "&" in the statement to function calls, because in SQLite they only work
// with numbers.
QString WithTextJoins(const QString& statement);
// Registers that function in a database. It joins empty cells as empty texts, and numbers as a
// label shows them.
void AddTextJoins(const QSqlDatabase& database);

}  // namespace orv
