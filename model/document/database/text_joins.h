// Queries on workbooks, Access and text files join texts with "&", as these databases do.
#pragma once

#include <QSqlDatabase>
#include <QString>

namespace orv {

// The statement for SQLite, to which "&" is a sign for numbers: it has a function instead, which
// AddTextJoins gives to a database. That joins empty cells as empty texts, and numbers as a label
// shows them.
QString WithTextJoins(const QString& statement);
void AddTextJoins(const QSqlDatabase& database);

}  // namespace orv
