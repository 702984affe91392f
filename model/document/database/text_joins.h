// Support for "&" in queries on workbooks, Access and text files, where it joins texts.
#pragma once

#include <QSqlDatabase>
#include <QString>

namespace orv {

// Translates the statement for SQLite, where "&" works on numbers only, into calls of a function.
QString WithTextJoins(const QString& statement);
// Registers that function in a database. It joins empty cells as empty texts, and numbers as a
// label shows them.
void AddTextJoins(const QSqlDatabase& database);

}  // namespace orv
